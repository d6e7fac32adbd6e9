#include "shelf/core/file_addresses.h"

namespace {
std::string plainPath(std::string_view address)
{
    return withoutStepsUp(address.substr(0, address.find('?')));
}
}

std::string withoutStepsUp(std::string_view address)
{
    constexpr std::string_view StepUp = "../";
    std::string path(address);
    const auto scheme = path.find("://");
    const auto host = scheme == path.npos ? 0 : scheme + 3; // no step leads above it
    for (auto step = path.find(StepUp); step != path.npos; step = path.find(StepUp)) {
        // The folder that the step leaves stands between two slashes, and the second one is just before the step.
        const auto slash = step < 2 ? path.npos : path.rfind('/', step - 2);
        if (slash == path.npos || slash < host)
            break;
        const auto folder = slash + 1;
        path.erase(folder, step + StepUp.size() - folder);
    }
    return path;
}

std::string folderOf(std::string_view address)
{
    const auto path = plainPath(address);
    const auto slash = path.rfind('/');
    return slash == path.npos ? "/" : path.substr(0, slash + 1);
}

std::string fileNameOf(std::string_view address)
{
    const auto path = plainPath(address);
    return path.substr(path.rfind('/') + 1); // npos + 1 is 0
}

std::string withVersion(std::string_view address, std::string_view version)
{
    const bool hasQuery = address.find('?') != address.npos;
    const bool hasVersion = address.find("?v=") != address.npos || (hasQuery && address.find("&v=") != address.npos);
    return std::string(address) + (hasVersion ? "" : (hasQuery ? "&v=" : "?v=") + std::string(version));
}
