#pragma once
#include "core/app.h"
#include "services/settings.h"
#include "shelf/core/factories.h"
#include "shelf/core/file_addresses.h"

class Device;

// Addresses of the app's files, classes that are found by name, and cookies.
namespace AppFileUtils {
bool isLocal(const AppInfo& app); // not in a page, unless setLocal() has said otherwise
void setLocal(bool local);
void traceCapabilities(const AppInfo& app, const Device& device); // to the log

// The address of a file without steps such as "..", and if wanted without what begins with "?".
std::string calculateFileURL(std::string_view path, bool trimParameters = false);
std::string calculateBaseURL(std::string_view path, int traverse = 0); // the file's folder, or the one `traverse` levels above
inline std::string calculateFileName(std::string_view path)
{
    return fileNameOf(calculateFileURL(path, true));
}

template <class Base> auto getClass(const Factories<Base>& classes, std::string_view name)
{
    return classes.find(name);
}
template <class Base> std::unique_ptr<Base> getClassInstance(const Factories<Base>& classes, std::string_view name)
{
    const auto make = classes.find(name);
    return make ? (*make)() : nullptr;
}

// Cookies are settings, each with the name of its collection and its own name. A setting that is missing reads as 0 or empty, so
// a cookie with such a value, or with false, reads as the default.
SettingKey cookieKey(std::string_view cookieId, std::string_view property);
template <class Value>
void setCookie(Settings& settings, std::string_view cookieId, std::string_view property, const Value& value)
{
    settings.set(cookieKey(cookieId, property), value);
}
int getCookie(const Settings& settings, std::string_view cookieId, std::string_view property, int defaultValue);
std::string getCookie(
    const Settings& settings, std::string_view cookieId, std::string_view property, const std::string& defaultValue);
}
