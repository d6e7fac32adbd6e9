#include "shelf/services/app_file_utils.h"
#include "core/log.h"
#include "platform/device.h"

namespace AppFileUtils {
namespace {
std::optional<bool> chosenLocal;
}

bool isLocal(const AppInfo& app)
{
    return chosenLocal.value_or(app.form != FormFactor::Web);
}

void setLocal(bool local)
{
    chosenLocal = local;
}

void traceCapabilities(const AppInfo& app, const Device& device)
{
    Logger("Capabilities")
        .debug("os:{os}, playerType:{type}", {{"os", device.systemName()}, {"type", isLocal(app) ? "StandAlone" : "page"}});
}

std::string calculateFileURL(std::string_view path, bool trimParameters)
{
    // Marks in the addresses of loaded contents: "a/[[IMPORT]]/host/b" means "http://host/b", and "b/[[DYNAMIC]]/1" means "b".
    constexpr std::string_view Imported = "[[IMPORT]]", FromBytes = "/[[DYNAMIC]]";
    std::string url(path);
    if (const auto mark = url.find(Imported); mark != url.npos)
        url.replace(0, mark + Imported.size(), "http:/"); // the other slash follows the mark
    url.resize(std::min(url.find(FromBytes), url.size()));
    if (trimParameters)
        url.resize(std::min(url.find('?'), url.size()));
    return withoutStepsUp(url);
}

std::string calculateBaseURL(std::string_view path, int traverse)
{
    auto folder = folderOf(calculateFileURL(path, true));
    for (; traverse > 0 && folder.size() > 1; --traverse)
        folder = folderOf(folder.substr(0, folder.size() - 1));
    return folder;
}

SettingKey cookieKey(std::string_view cookieId, std::string_view property)
{
    // An empty part means that the setting has none, so the dot stands even before an empty name.
    return {.name = "cookie " + std::string(cookieId), .scope = SettingScope::Device, .part = "." + std::string(property)};
}

int getCookie(const Settings& settings, std::string_view cookieId, std::string_view property, int defaultValue)
{
    const int value = settings.number(cookieKey(cookieId, property));
    return value != 0 ? value : defaultValue;
}

std::string getCookie(
    const Settings& settings, std::string_view cookieId, std::string_view property, const std::string& defaultValue)
{
    const auto value = settings.text(cookieKey(cookieId, property));
    return value.empty() ? defaultValue : value;
}
}
