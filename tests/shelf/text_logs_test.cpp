#include "platform/disk_files.h"
#include "platform/headless/temporary_folder.h"
#include "shelf/services/text_logs.h"
#include "testing/fake_window.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <cstdlib>
#include <doctest/doctest.h>
#include <filesystem>
#include <fstream>
#include <set>
#include <sys/socket.h>
#include <sys/un.h>

namespace {
constexpr LogParts EVERYTHING{.category = true, .level = true, .time = true, .date = true};

struct Logs {
    TestClock clock;
    const Logger logger{"Lobby", "List"};
    TemporaryFolder folder;
    Logs()
    {
        clock.time = 1'000'000'000'123;
        clock.offset = 60;
    }
};
}

TEST_CASE_FIXTURE(Logs, "shelf: a function gets each record as a line")
{
    std::vector<std::string> lines;
    const FunctionLog log(
        clock, [&](const std::string& line) { lines.push_back(line); }, EVERYTHING, LogLevel::Info);
    logger.info("text");
    logger.debug("dropped");
    CHECK(lines == std::vector<std::string>{"[Lobby.List] <INFO>  text (1000000000123) (2001-09-09 02:46:40)"});
}

TEST_CASE_FIXTURE(Logs, "shelf: the last records are remembered with their time")
{
    MemoryLog log(clock, LogLevel::Info, 2, EVERYTHING);
    for (const auto* text : {"one", "two", "three"}) {
        logger.info(text);
        ++clock.time;
    }
    CHECK(log.text()
        == "[Lobby.List] INFO :: two (1000000000124) (2001-09-09 02:46:40)\n"
           "[Lobby.List] INFO :: three (1000000000125) (2001-09-09 02:46:40)\n");

    struct : FakeWindow {
        std::string copied;
        void setClipboard(const std::string& text) override { copied = text; }
    } window;
    log.copyHistory(window);
    CHECK(window.copied == log.text());
}

TEST_CASE_FIXTURE(Logs, "shelf: a log file that has grown is put aside, and only old ones of its own go")
{
    DiskFiles files({folder.path, folder.path, folder.path});
    const auto logs = folder.path / "vanto_logs";
    std::filesystem::create_directories(logs);
    const auto write = [&](const std::string& name, std::size_t size) { std::ofstream(logs / name) << std::string(size, 'x'); };
    for (const auto* name :
        {"1000000000001-log.txt", "1000000000002-log.txt", "1000000000003-log.txt", "50-other.txt", "letter-log.txt", "a.txt"})
        write(name, 1);
    const auto names = [&] {
        std::set<std::string> all;
        for (const auto& entry : std::filesystem::directory_iterator(logs))
            all.insert(entry.path().filename());
        return all;
    };
    SUBCASE("large")
    {
        write("log.txt", FileLog::MAX_LOG_SIZE);
        const FileLog log(files, clock, {.category = true, .level = true, .date = true}, LogLevel::Info, "log.txt");
        logger.info("é");
        CHECK(names()
            == std::set<std::string>{
                "1000000000123-log.txt", "1000000000003-log.txt", "50-other.txt", "letter-log.txt", "a.txt", "log.txt"});
        CHECK(files.read(Place::Storage, "vanto_logs/log.txt", 1000) == "(2001-09-09 02:46:40) [Lobby.List] <INFO>  é\n");
    }
    SUBCASE("small")
    {
        write("log.txt", FileLog::MAX_LOG_SIZE - 1);
        const FileLog log(files, clock, {}, LogLevel::Info, "log.txt");
        logger.info("text");
        CHECK(names().size() == 7);
        CHECK(std::filesystem::file_size(logs / "log.txt") == FileLog::MAX_LOG_SIZE + 4);
    }
}

TEST_CASE_FIXTURE(Logs, "shelf: a log file that cannot be written says so once")
{
    DiskFiles files({folder.path, folder.path, folder.path});
    std::ofstream(folder.path / "vanto_logs") << "in the way of the folder";
    const ExpectedLog expected("cannot write");
    LoggedLines lines(LogLevel::Info);
    const FileLog log(files, clock, {}, LogLevel::Info);
    logger.info("one");
    logger.info("two");
    CHECK(lines.lines.size() == 3);
}

TEST_CASE_FIXTURE(Logs, "shelf: another program on this device hears the log, until it goes")
{
    ::setenv("XDG_RUNTIME_DIR", folder.path.c_str(), 1);
    const auto path = (folder.path / "videopoker-viewer").string();
    sockaddr_un address{.sun_family = AF_UNIX};
    path.copy(address.sun_path, sizeof address.sun_path - 1);
    Descriptor viewer(::socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK, 0));
    REQUIRE(::bind(viewer.get(), reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);

    const ChannelLog log(clock, "viewer");
    logger.info("text");
    char received[500];
    const auto size = ::recv(viewer.get(), received, sizeof received, 0);
    CHECK(std::string(received, static_cast<std::size_t>(std::max<ssize_t>(size, 0)))
        == R"({"passLog":{"category":"Lobby.List","level":3,"message":"text","timeStamp":1000000000123,"type":"LogEvent"}})");

    for (int i = 0; i < 2000; ++i)
        logger.info("more than it takes"); // must not wait
    viewer.close();
    const ExpectedLog expected("[LocalConnectLogExtension] StatusError at viewer");
    LoggedLines lines(LogLevel::Warning);
    logger.info("unheard");
    logger.info("unheard");
    CHECK(lines.lines.size() == 1);
}
