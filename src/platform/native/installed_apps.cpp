#include "platform/native/installed_apps.h"
#include <cstdlib>
#include <fstream>
#include <sstream>
#include <string>

namespace {
std::string variable(const char* name, const std::string& usual)
{
    const char* value = std::getenv(name);
    return value && *value ? value : usual;
}

// Looks for a line such as "x-scheme-handler/https=browser.desktop;". Lines in a section such as "[Removed Associations]" do
// not count.
bool names(const std::string& path, const std::string& entry)
{
    std::ifstream file(path);
    bool counts = true;
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with("["))
            counts = !line.starts_with("[Removed");
        else if (counts && line.starts_with(entry) && line.size() > entry.size())
            return true;
    }
    return false;
}
}

bool hasAppFor(std::string_view scheme)
{
    const auto entry = "x-scheme-handler/" + std::string(scheme) + "=";
    const auto home = variable("HOME", "");
    std::istringstream settings(variable("XDG_CONFIG_HOME", home + "/.config") + ":" + variable("XDG_CONFIG_DIRS", "/etc/xdg"));
    for (std::string folder; std::getline(settings, folder, ':');)
        if (names(folder + "/mimeapps.list", entry))
            return true;
    std::istringstream installed(
        variable("XDG_DATA_HOME", home + "/.local/share") + ":" + variable("XDG_DATA_DIRS", "/usr/local/share:/usr/share"));
    for (std::string folder; std::getline(installed, folder, ':');)
        if (names(folder + "/applications/mimeapps.list", entry) || names(folder + "/applications/mimeinfo.cache", entry))
            return true;
    return false;
}
