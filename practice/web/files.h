#pragma once
#include "practice/settings.h"
#include "practice/web/campaign.h"

namespace practice {
// What is read without a token: the configuration document, art, sounds, pages.
class FileService {
public:
    FileService(const ServerSettings& settings, const Campaign& campaign)
        : m_settings(settings)
        , m_campaign(campaign)
    {
    }

    WebReply answerTo(const WebRequest& request) const; // 404 when there is nothing, for clients keep whatever comes with 200

private:
    WebReply configuration(const WebRequest& request) const;

    const ServerSettings& m_settings;
    const Campaign& m_campaign;
};
}
