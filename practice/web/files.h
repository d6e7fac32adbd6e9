#pragma once
#include "practice/settings.h"
#include "practice/web/campaign.h"
#include <filesystem>

namespace practice {
// Gives out what can be read without a token: the configuration document, art, sounds, pages.
class FileService {
public:
    FileService(const ServerSettings& settings, const Campaign& campaign)
        : m_settings(settings)
        , m_campaign(campaign)
    {
    }

    // Answers with 404 when there is nothing, since clients keep whatever comes with 200.
    WebReply answerTo(const IncomingRequest& request) const;

private:
    struct Packed {
        std::string tag;
        std::string bytes; // empty: there is little to gain
    };
    WebReply file(const std::filesystem::path& path, const IncomingRequest& request) const;
    WebReply configuration(const IncomingRequest& request) const;

    const ServerSettings& m_settings;
    const Campaign& m_campaign;
    mutable std::map<std::filesystem::path, Packed> m_packed; // each file is packed only once
};
}
