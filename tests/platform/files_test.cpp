#include "platform/disk_files.h"
#include "platform/headless/temporary_folder.h"
#include <csignal>
#include <doctest/doctest.h>
#include <fstream>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {
struct Folder : TemporaryFolder {
    DiskFiles::Folders places{path / "package", path / "storage", path / "cache"};
};

ino_t lastSaved; // the file or folder that was last written through to the disk

ino_t numberOf(const fs::path& path)
{
    struct stat info { };
    return stat(path.c_str(), &info) == 0 ? info.st_ino : 0;
}
}

extern "C" int fsync(int file) // in place of the system's own
{
    lastSaved = numberOf("/proc/self/fd/" + std::to_string(file));
    return 0;
}

TEST_CASE("platform: a file is whole after the program was killed while it wrote")
{
    constexpr std::size_t Size = 4 << 20;
    for (unsigned round = 0; round < 20; ++round) {
        Folder folder;
        int written[2];
        REQUIRE(pipe(written) == 0);
        const auto child = fork();
        if (child == 0) {
            DiskFiles files(folder.places);
            for (char letter = 'a';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1))
                if (!files.write(Place::Cache, "saved/game", std::string(Size, letter)) || ::write(written[1], &letter, 1) != 1)
                    _exit(1);
        }
        char letters[5];
        for (auto& letter : letters) // the next write has begun when its end is told
            REQUIRE(::read(written[0], &letter, 1) == 1);
        usleep(500 * round); // at another moment of the write each time
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        close(written[0]);
        close(written[1]);

        DiskFiles disk(folder.places);
        Files& files = disk;
        const auto bytes = files.read(Place::Cache, "saved/game", Size);
        REQUIRE(bytes);
        CHECK(bytes->size() == Size);
        CHECK(bytes->find_first_not_of(bytes->front()) == Bytes::npos);
        CHECK(files.list(Place::Cache, "").size() == 1); // and nothing half done lies about
    }
}

TEST_CASE("platform: after a loss of power, the storage still knows a file by its name")
{
    Folder folder;
    DiskFiles disk(folder.places);
    Files& files = disk;
    REQUIRE(files.write(Place::Storage, "settings/own", "mine"));
    CHECK(lastSaved == numberOf(folder.places.storage / "settings"));
}

TEST_CASE("platform: no path leads out of its place")
{
    Folder folder;
    DiskFiles disk(folder.places);
    Files& files = disk;
    REQUIRE(files.write(Place::Storage, "settings/own", "mine"));
    fs::create_directories(folder.places.package);
    std::ofstream(folder.path / "secret") << "yours";
    for (const auto& path : {std::string("../secret"), std::string("settings/../../secret"), (folder.path / "secret").string()}) {
        CAPTURE(path);
        CHECK(!files.read(Place::Storage, path));
        CHECK(!files.read(Place::Package, path));
        CHECK(!files.exists(Place::Storage, path));
        CHECK(!files.write(Place::Storage, path, "gone"));
        CHECK(!files.append(Place::Storage, path, "gone"));
        CHECK(!files.move(Place::Storage, "settings/own", path));
        CHECK(!files.move(Place::Storage, path, "taken"));
        CHECK(!files.remove(Place::Storage, path));
    }
    CHECK(!files.write(Place::Package, "new", "x"));
    CHECK(fs::file_size(folder.path / "secret") == 5);
    CHECK(files.read(Place::Storage, "settings/own") == "mine");
}

TEST_CASE("platform: files are written for their owner, listed, moved, removed, and read up to a limit")
{
    Folder folder;
    fs::create_directories(folder.places.package);
    std::ofstream(folder.places.package / "cards.png") << "art";
    umask(0);
    DiskFiles disk(folder.places);
    Files& files = disk;
    CHECK(files.read(Place::Package, "cards.png?v=12") == "art");

    CHECK(files.append(Place::Storage, "log/today", "one "));
    CHECK(files.append(Place::Storage, "log/today", "two"));
    CHECK(files.write(Place::Storage, "log/old", ""));
    for (const auto* name : {"log/today", "log/old"})
        CHECK((fs::status(folder.places.storage / name).permissions() & fs::perms(077)) == fs::perms::none);
    CHECK((fs::status(folder.places.storage).permissions() & fs::perms(077)) == fs::perms::none);

    CHECK(files.read(Place::Storage, "log/today", 7) == "one two");
    CHECK(!files.read(Place::Storage, "log/today", 6));
    CHECK(!files.read(Place::Storage, "log")); // a folder
    CHECK(files.list(Place::Storage, "log").size() == 2);
    CHECK(files.list(Place::Storage, "none").empty());
    CHECK(files.move(Place::Storage, "log/today", "kept/log"));
    CHECK(files.remove(Place::Storage, "log"));
    CHECK(!files.exists(Place::Storage, "log"));
    CHECK(files.read(Place::Storage, "kept/log") == "one two");
}
