#pragma once
#include "practice/settings.h"
#include "practice/web/campaign.h"

namespace practice {
// What is read without a token: the configuration document, art, sounds, pages.
class Files {
public:
    Files(const Settings& settings, const Campaign& campaign)
        : m_settings(settings)
        , m_campaign(campaign)
    {
    }

    WebReply answerTo(const std::string& path) const; // 404 when there is nothing, for clients keep whatever comes with 200

    Address web; // where this server is

private:
    WebReply configuration() const;

    const Settings& m_settings;
    const Campaign& m_campaign;
};
}
