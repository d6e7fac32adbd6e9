#include "platform/disk_files.h"
#include "platform/descriptor.h"
#include <atomic>
#include <charconv>
#include <csignal>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <system_error>

namespace fs = std::filesystem;

namespace {
// Files are written in this folder before they are renamed. Each place has such a folder, since only within one file system
// is a rename all or nothing.
constexpr auto UNFINISHED = ".unfinished";
constexpr auto LOCK = ".lock";

// Returns the system's own words for what has just failed.
Failure lastFailure()
{
    return {std::generic_category().message(errno)};
}
Result<> outcome(bool success)
{
    if (success)
        return Success();
    return lastFailure();
}

Descriptor open(const fs::path& path, int flags)
{
    return Descriptor(::open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR));
}

bool writeAll(const Descriptor& file, std::string_view bytes)
{
    while (!bytes.empty()) {
        const auto written = ::write(file.get(), bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

Result<Bytes> readAll(const Descriptor& file, std::uint64_t limit)
{
    struct stat info { };
    if (fstat(file.get(), &info) != 0)
        return lastFailure();
    if (!S_ISREG(info.st_mode) || static_cast<std::uint64_t>(info.st_size) > limit)
        return Failure{"no file, or too large"};
    Bytes bytes(static_cast<std::size_t>(info.st_size), '\0');
    for (std::size_t done = 0; done < bytes.size();) {
        const auto got = ::read(file.get(), bytes.data() + done, bytes.size() - done);
        if (got < 0 && errno == EINTR)
            continue;
        if (got <= 0)
            return lastFailure();
        done += static_cast<std::size_t>(got);
    }
    return bytes;
}

bool makeFolders(const fs::path& folder)
{
    std::error_code error;
    fs::create_directories(folder, error);
    return fs::is_directory(folder, error);
}

// Removes the unfinished files of programs that have ended. The files' names begin with the program's process id.
void removeUnfinished(const fs::path& folder)
{
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(folder, error)) {
        const auto name = entry.path().filename().string();
        pid_t program = 0;
        std::from_chars(name.data(), name.data() + name.size(), program);
        const bool isRunning = program > 0 && (::kill(program, 0) == 0 || errno != ESRCH); // signal 0 only asks
        if (!isRunning)
            fs::remove(entry.path(), error);
    }
}

bool staysInside(const fs::path& path)
{
    for (const auto& part : path)
        if (part == "..")
            return false;
    return !path.is_absolute() && path.native().find('\0') == std::string::npos;
}
}

DiskFiles::DiskFiles(Folders folders)
    : m_folders(std::move(folders))
{
    for (const auto* folder : {&m_folders.storage, &m_folders.cache}) {
        std::error_code error;
        makeFolders(*folder);
        fs::permissions(*folder, fs::perms::owner_all, error);
        removeUnfinished(*folder / UNFINISHED);
    }
}

const fs::path& DiskFiles::folder(Place place) const
{
    return place == Place::Package ? m_folders.package : place == Place::Storage ? m_folders.storage : m_folders.cache;
}

std::optional<fs::path> DiskFiles::toRead(Place place, std::string_view path) const
{
    if (place == Place::Package)
        path = path.substr(0, path.find('?')); // "cards.png?v=3" names a version, but only the installed one is here
    if (!staysInside(path)) {
        errno = EACCES; // for lastFailure()
        return std::nullopt;
    }
    return folder(place) / path;
}

std::optional<fs::path> DiskFiles::toWrite(Place place, std::string_view path) const
{
    if (place != Place::Package && !path.empty())
        return toRead(place, path);
    errno = EACCES;
    return std::nullopt;
}

Result<Bytes> DiskFiles::read(Place place, std::string_view path, std::uint64_t limit)
{
    const auto name = toRead(place, path);
    const auto file = name ? open(*name, O_RDONLY) : Descriptor();
    return file ? readAll(file, limit) : lastFailure();
}

Result<> DiskFiles::write(Place place, std::string_view path, std::string_view bytes)
{
    const auto name = toWrite(place, path);
    const auto folder = this->folder(place) / UNFINISHED;
    if (!name || !makeFolders(name->parent_path()) || !makeFolders(folder))
        return lastFailure();

    static std::atomic<unsigned> count = 0;
    const auto unfinished = folder / (std::to_string(getpid()) + "-" + std::to_string(++count));
    auto file = open(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
    // Storage holds what the player cannot get again, so it must outlast a loss of power.
    const bool whole = file && writeAll(file, bytes) && (place != Place::Storage || fsync(file.get()) == 0) && file.close();
    if (whole && std::rename(unfinished.c_str(), name->c_str()) == 0) {
        if (place == Place::Storage)
            fsync(open(name->parent_path(), O_RDONLY).get()); // or the old file could come back
        return Success();
    }
    auto failure = lastFailure();
    ::unlink(unfinished.c_str());
    return failure;
}

// Only logs grow in this way, so a loss of power may take what was written last.
Result<> DiskFiles::append(Place place, std::string_view path, std::string_view bytes)
{
    const auto name = toWrite(place, path);
    if (!name || !makeFolders(name->parent_path()))
        return lastFailure();
    auto file = open(*name, O_WRONLY | O_CREAT | O_APPEND);
    return outcome(file && writeAll(file, bytes) && file.close());
}

Result<> DiskFiles::move(Place place, std::string_view from, std::string_view to)
{
    const auto source = toWrite(place, from), target = toWrite(place, to);
    return outcome(source && target && makeFolders(target->parent_path()) && std::rename(source->c_str(), target->c_str()) == 0);
}

Result<> DiskFiles::remove(Place place, std::string_view path)
{
    const auto name = toWrite(place, path);
    if (!name)
        return lastFailure();
    std::error_code error;
    fs::remove_all(*name, error);
    if (error)
        return Failure{error.message()};
    return Success();
}

Descriptor DiskFiles::lock(Place place)
{
    auto file = open(folder(place) / LOCK, O_RDWR | O_CREAT);
    while (file && ::flock(file.get(), LOCK_EX) != 0 && errno == EINTR) { }
    return file;
}

bool DiskFiles::exists(Place place, std::string_view path)
{
    const auto name = toRead(place, path);
    std::error_code error;
    return name && fs::exists(*name, error);
}

std::vector<FileEntry> DiskFiles::list(Place place, std::string_view folder)
{
    std::vector<FileEntry> entries;
    const auto name = toRead(place, folder);
    if (!name)
        return entries;
    std::error_code error;
    for (fs::directory_iterator entry(*name, error), end; !error && entry != end; entry.increment(error))
        if (entry->path().filename() != UNFINISHED && entry->path().filename() != LOCK)
            entries.push_back({entry->path().filename().string(), entry->is_directory(error)});
    return entries;
}
