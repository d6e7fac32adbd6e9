#include "services/identity.h"
#include "core/log.h"
#include "core/secrets.h"
#include "services/settings.h"

namespace {
const Logger& log()
{
    static const Logger logger("NolvarManager");
    return logger;
}
}

Identity::Identity(Settings& settings, const AppInfo& app, Device& device, Files& files)
    : m_settings(settings)
    , m_device(device)
    , m_kept(settings, app, device, files)
    , m_hasGuestAccount(!settings.text(Setting::GUEST_ACCOUNT_ID).empty())
{
    // Earlier versions left it in the settings file.
    if (const auto old = settings.text(Setting::NOLVAR_PASSWORD); !old.empty())
        m_kept.set(old);
    settings.remove(Setting::NOLVAR_PASSWORD);
    keepSecret(deviceId());
}

void Identity::setPassword(std::string password)
{
    keepSecret(password);
    m_password = std::move(password);
}

void Identity::keep()
{
    m_settings.set(Setting::NOLVAR_EMAIL, email);
    m_kept.set(m_password);
}

void Identity::recall()
{
    email = m_settings.text(Setting::NOLVAR_EMAIL);
    setPassword(m_kept.get());
}

void Identity::forget()
{
    m_settings.remove(Setting::NOLVAR_EMAIL);
    m_kept.clear();
    email.clear();
    accessToken.clear();
    firstName.clear();
    lastName.clear();
    m_password.clear();
    isUpgradePending = false;
}

std::string Identity::deviceId()
{
    if (const auto stored = m_settings.text(Setting::GUEST_ACCOUNT_ID); !stored.empty())
        m_deviceId = stored;
    if (m_deviceId.empty())
        m_deviceId = m_device.id();
    return m_deviceId;
}

void Identity::setGuestAccount(bool exists)
{
    if (exists && m_hasGuestAccount)
        return;
    log().info("guest account on this device: {exists}", {{"exists", exists}});
    const auto id = deviceId(); // stays the same for the rest of the run
    m_hasGuestAccount = exists;
    if (exists)
        m_settings.set(Setting::GUEST_ACCOUNT_ID, id);
    else
        m_settings.remove(Setting::GUEST_ACCOUNT_ID);
}
