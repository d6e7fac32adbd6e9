#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "platform/device.h"
#include "services/config.h"
#include "services/rest/rest_client.h"

// Tells the account service which token leads push messages to the player who is logged in, and repeats that until the service
// accepts the token. The player may log in before the token comes, or later.
class PushRegistration {
public:
    PushRegistration(Device& device, Loop& loop, RestClient& rest, const AppInfo& app, const Config& config);
    void setOn(bool on); // as the player wishes; it begins switched off
    void loggedIn(std::int64_t userId);
    void loggedOut();

private:
    static constexpr std::int64_t NOBODY = -1;
    struct Receiver {
        std::int64_t userId = NOBODY;
        std::string token;
        bool operator==(const Receiver&) const = default;
    };
    void registered(const std::string& token);
    void change(Receiver receiver);
    void report();

    Logger m_log{"CasinoPushNotifications"};
    Lifetime m_lifetime;
    Device& m_device;
    PushService* m_service; // none: the device has no such thing
    RestClient& m_rest;
    const AppInfo& m_app;
    const Config& m_config;
    bool m_isOn = false;
    Receiver m_now;
    Receiver m_accepted; // the last one that the account service has accepted
    std::optional<Lifetime> m_report; // under way
    Timer m_pause; // until a failed report is repeated
    std::int64_t m_nextPause = 0;
};
