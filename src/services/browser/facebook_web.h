#pragma once
#include "services/browser/facebook_js.h"
#include "services/browser/social_extension.h"
#include "services/rest/http_calls.h"

// The social network as the page around the game offers it.
class FacebookWeb final : public SocialExtension {
public:
    FacebookWeb(JSBridge& bridge, Loop& loop, Http& http, const Config& config)
        : m_bridge(bridge)
        , m_loop(loop)
        , m_config(config)
        , m_calls(http)
        , m_page(bridge, config)
    {
    }
    bool isSupported() const override { return true; }
    bool isLoggedIn() const override { return m_page.me().has_value(); }
    std::string accessToken() const override { return isLoggedIn() ? m_page.authResponse()->accessToken : ""; }
    // Asks the page each time, in place of a question that is still open.
    void logIn(const std::string& applicationId, Done done) override;
    void fetchProfile(std::function<void(std::optional<Profile>)> done) override;
    void logOut() override { } // is the page's business

    void checkForPublishPermission(const Lifetime& owner, Done done) override;
    void postToFeed(const FeedPost& post) override;
    void uploadImage(const std::string& message, const Bytes& png, const Lifetime& owner, Done done) override;

private:
    Logger m_log{"FacebookManager", "Web"};
    Lifetime m_lifetime;
    JSBridge& m_bridge;
    Loop& m_loop;
    const Config& m_config;
    HttpCalls m_calls;
    FacebookJS m_page;
    std::optional<Lifetime> m_question; // to the page, about the player
    std::optional<Lifetime> m_permission; // the same for a picture that he wants to share
};
