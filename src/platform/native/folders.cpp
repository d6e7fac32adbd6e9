#include "platform/native/folders.h"
#include "platform/sdl_device.h"
#include <cstdlib>

namespace fs = std::filesystem;

namespace {
fs::path personal(const char* variable, const char* usual, const std::string& clone)
{
    const char* chosen = std::getenv(variable);
    const char* home = std::getenv("HOME");
    return (chosen && *chosen ? fs::path(chosen) : fs::path(home ? home : ".") / usual) / clone / "videopoker";
}
}

fs::path packageFolder(const std::vector<std::string>& arguments)
{
    if (const auto given = launchParameter(arguments, "package"))
        return *given;
    std::error_code error;
    const auto beside = fs::read_symlink("/proc/self/exe", error).parent_path() / "package";
    return fs::is_directory(beside, error) ? beside : fs::path("build/package");
}

DiskFiles::Folders ownFolders(const std::vector<std::string>& arguments)
{
    const auto clone = launchParameter(arguments, "clone").value_or("");
    return {
        packageFolder(arguments), personal("XDG_DATA_HOME", ".local/share", clone), personal("XDG_CACHE_HOME", ".cache", clone)};
}
