#pragma once
#include "services/browser/facebook_records.h"
#include "services/browser/js_bridge.h"
#include "services/config.h"

// Who plays, as the page's script of the social network knows it. An open question whose owner ends is dropped.
class FacebookJS final {
public:
    FacebookJS(JSBridge& bridge, const Config& config)
        : m_bridge(bridge)
        , m_config(config)
    {
    }
    // Takes over the player and the token that proves who he is: both or neither. Only a trusted page is asked.
    void login(const Lifetime& owner, std::function<void(bool success)> done);
    const std::optional<FacebookUser>& me() const { return m_me; } // since the latest login that has succeeded
    const std::optional<FacebookAuthResponse>& authResponse() const { return m_authResponse; }

private:
    void fetchSession(const Lifetime& owner, std::function<void(bool success)> done);

    Logger m_log{"FacebookJS"};
    JSBridge& m_bridge;
    const Config& m_config;
    std::optional<FacebookUser> m_me;
    std::optional<FacebookAuthResponse> m_authResponse;
};
