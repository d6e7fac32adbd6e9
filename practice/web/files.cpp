#include "practice/web/files.h"
#include "practice/web/packing.h"
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

namespace practice {
namespace {
std::string typeOf(const std::string& extension)
{
    static const std::map<std::string, std::string> types{{".html", "text/html; charset=utf-8"}, {".js", "text/javascript"},
        {".mjs", "text/javascript"}, {".wasm", "application/wasm"}, {".css", "text/css"}, {".json", "application/json"},
        {".xml", "text/xml"}, {".txt", "text/plain; charset=utf-8"}, {".png", "image/png"}, {".jpg", "image/jpeg"},
        {".mp3", "audio/mpeg"}, {".zip", "application/zip"},
        {"", "text/html; charset=utf-8"}}; // without an extension: login/forgotPassword
    const auto found = types.find(extension);
    return found == types.end() ? "application/octet-stream" : found->second;
}

// Whether this is the configuration document, for any version of application 3, client 2: /3/2/Android/1_2_3.json
bool isConfiguration(std::string_view path)
{
    constexpr std::string_view Start = "/3/2/Android/", End = ".json";
    return path.size() > Start.size() + End.size() && path.starts_with(Start) && path.ends_with(End)
        && path.find_first_not_of("0123456789_", Start.size()) == path.size() - End.size();
}

// Returns whose portrait the path names, if it looks like this: /v2.3/ID/picture/ID.jpg
std::optional<std::string> portrayed(std::string_view path)
{
    constexpr std::string_view Start = "/v2.3/";
    const auto end = path.find("/picture/");
    if (!path.starts_with(Start) || end == std::string_view::npos || !path.ends_with(".jpg"))
        return std::nullopt;
    return std::string(path.substr(Start.size(), end - Start.size()));
}

// Whether the folder has this file. A name that leads out of the folder, by a step up or a second root, is none of its files.
// Neither is a name with a 0, at which the system would stop reading.
bool has(const std::filesystem::path& folder, const std::filesystem::path& name)
{
    std::error_code ignored; // a name that is too long is one that is not there
    return name.is_relative() && std::none_of(name.begin(), name.end(), [](const auto& part) { return part == ".."; })
        && name.native().find('\0') == std::string::npos && std::filesystem::is_regular_file(folder / name, ignored);
}
}

WebReply FileService::answerTo(const IncomingRequest& request) const
{
    const auto& path = request.path;
    if (isConfiguration(path))
        return configuration(request);
    std::filesystem::path name = path.size() < 2 ? "index.html" : path.substr(1);
    if (const auto person = portrayed(path)) {
        name = "v2.3/" + *person + ".png";
        if (!has(m_settings.files, name))
            name = "v2.3/portrait.jpg"; // for those who have no portrait of their own
    }
    for (const std::filesystem::path folder : {m_settings.files, m_settings.page})
        if (has(folder, name)) {
            auto reply = file(folder / name, request);
            // Another site may show the game, but not the pages that hold the game.
            reply.mayBeFramed = folder == m_settings.page || !reply.type.starts_with("text/html");
            return reply;
        }
    return {404, R"({"message":"There is nothing at this address.","details":[]})"};
}

WebReply FileService::file(const std::filesystem::path& path, const IncomingRequest& request) const
{
    const auto changed = std::filesystem::last_write_time(path).time_since_epoch().count();
    WebReply reply{200, {}, typeOf(path.extension())};
    // "W/" says that a packed and a plain reply may have the same tag.
    reply.tag = "W/\"" + std::to_string(changed) + "-" + std::to_string(std::filesystem::file_size(path)) + "\"";
    if (request.knownTags.find(reply.tag) != std::string::npos) {
        reply.status = 304;
        return reply;
    }
    const std::filesystem::path packedFile = path.native() + ".br"; // some are made together with the page
    const bool isPackedFile = canUnpack(request, "br") && std::filesystem::exists(packedFile);
    std::ostringstream bytes;
    if (std::ifstream stream(isPackedFile ? packedFile : path, std::ios::binary); stream)
        bytes << stream.rdbuf();
    else
        throw std::runtime_error("cannot be read");
    reply.body = std::move(bytes).str();
    if (isPackedFile) {
        reply.packing = "br";
    } else if (canUnpack(request, "gzip")) {
        auto& packed = m_packed[path.lexically_normal()]; // or "/./x" would take as much memory again as "/x"
        if (packed.tag != reply.tag)
            packed = {reply.tag, gzip(reply.body)};
        usePacked(reply, packed.bytes);
    }
    return reply;
}

WebReply FileService::configuration(const IncomingRequest& request) const
{
    if (m_campaign.brokenConfiguration == "404")
        return {404, "not found", "text/plain"};
    if (m_campaign.brokenConfiguration == "json")
        return {200, "{\"health\": {\"available\": tr"};
    const auto said = [](const std::string& text) { return nlohmann::json::array({{{"language", "en"}, {"value", text}}}); };
    int major = 1, minor = 0, sub = 0;
    std::sscanf(m_campaign.minimumVersion.c_str(), "%d.%d.%d", &major, &minor, &sub);
    const auto nothing = nlohmann::json::array();
    const bool isClosed = !m_campaign.isAvailable;
    const nlohmann::json health{{"available", m_campaign.isAvailable}, {"message", said("BACK SOON")},
        {"text", isClosed ? said("We are tidying up the tables. Please come back in a moment.") : nothing},
        {"button", isClosed ? said("TRY AGAIN") : nothing}};
    const bool isSilent = m_campaign.brokenConfiguration == "silent"; // the service is closed, and no text says so
    const nlohmann::json document{
        {"health", isSilent ? nlohmann::json{{"available", false}} : health},
        {"minimumVersion", {{"major", major}, {"minor", minor}, {"sub", sub}}},
        {"settings",
            {{"baseUrl", "http://" + request.host + ":" + request.port + "/"}, {"webserviceHost", request.host},
                {"webservicePort", request.port}, {"webservicePrefix", "http"}, {"facebookId", "0"}}},
    };
    return {200, document.dump()};
}
}
