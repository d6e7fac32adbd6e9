#include "services/rest/push_registration.h"
#include "core/secrets.h"
#include "platform/push_service.h"
#include <algorithm>

namespace {
constexpr std::int64_t FIRST_PAUSE = 10'000, LONGEST_PAUSE = 600'000; // ms; each is twice as long as the one before
}

PushRegistration::PushRegistration(Device& device, Loop& loop, RestClient& rest, const AppInfo& app, const Config& config)
    : m_device(device)
    , m_service(device.push())
    , m_rest(rest)
    , m_app(app)
    , m_config(config)
    , m_pause(loop)
{
    if (!m_service)
        return;
    m_service->on(PUSH_TOKEN, m_lifetime, [this](const std::string& token) { registered(token); });
    m_service->on(PUSH_FAILED, m_lifetime, [this](const std::string& why) { m_log.error("onError: {data}", {{"data", why}}); });
    m_service->on(
        PUSH_MESSAGE, m_lifetime, [this] { m_log.info("a push message has come while the app runs: it is not shown"); });
}

void PushRegistration::setOn(bool on)
{
    if (!m_service || std::exchange(m_isOn, on) == on)
        return;
    m_log.info(on ? "Initializing" : "De-initializing");
    if (on)
        return m_service->enlist(m_config.current().pushSenderId);
    m_service->withdraw();
    m_accepted = {};
    change({m_now.userId, ""});
}

void PushRegistration::registered(const std::string& token)
{
    if (!m_isOn) // the player has switched push messages off meanwhile
        return;
    hideFromLog(token);
    // Only the log tells which kind of id the device has. The id itself is secret, and the registration does without it.
    const bool hasAdvertisingId = !m_device.advertisingId().value_or("").empty();
    m_log.info(hasAdvertisingId ? "device token using idfa" : "device token using getid");
    change({m_now.userId, token});
}

void PushRegistration::loggedIn(std::int64_t userId)
{
    change({userId, m_now.token});
}

void PushRegistration::loggedOut()
{
    change({NOBODY, m_now.token});
}

void PushRegistration::change(Receiver receiver)
{
    if (receiver != m_now) {
        m_now = std::move(receiver);
        m_report.reset();
        m_pause.stop();
        m_nextPause = FIRST_PAUSE;
    }
    report();
}

void PushRegistration::report()
{
    if (m_report || m_now.userId == NOBODY || m_now.token.empty() || m_now == m_accepted)
        return;
    m_report.emplace();
    m_accepted = {}; // The service may store this one although nobody waits for its answer any more.
    const DeviceRegistration record{.userId = m_now.userId, .deviceToken = m_now.token, .applicationId = m_app.applicationId()};
    m_rest.create(record, *m_report, [this](const Result<>& result) {
        m_report.reset();
        if (result) {
            m_accepted = m_now;
            return m_log.info("onTokenStored OK");
        }
        m_pause.once(m_nextPause, [this] { report(); });
        m_nextPause = std::min(2 * m_nextPause, LONGEST_PAUSE);
    });
}
