#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "platform/device.h"
#include "services/config.h"
#include "services/rest/rest_client.h"

// Tells the account service where push messages reach each player who logs in here, until it has accepted that. Neither the
// token nor the player need come first.
class PushRegistration {
public:
    PushRegistration(Device& device, Loop& loop, RestClient& rest, const AppInfo& app, const Config& config);
    void setOn(bool on); // as the player wishes; it begins switched off
    void loggedIn(std::int64_t userId);
    void loggedOut();

private:
    static constexpr std::int64_t NOBODY = -1;
    struct Place {
        std::int64_t userId = NOBODY;
        std::string token;
        bool operator==(const Place&) const = default;
    };
    void registered(const std::string& token);
    void change(Place place);
    void report();

    Logger m_log{"CasinoPushNotifications"};
    Lifetime m_lifetime;
    Device& m_device;
    PushService* m_service; // none: the device has no such thing
    RestClient& m_rest;
    const AppInfo& m_app;
    const Config& m_config;
    bool m_isOn = false;
    Place m_now, m_accepted; // the latter by the account service, the last of all
    std::optional<Lifetime> m_report; // under way
    Timer m_pause; // after a failed one
    std::int64_t m_nextPause = 0;
};
