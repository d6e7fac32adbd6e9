#include "services/identity.h"
#include "core/log.h"
#include "core/secrets.h"
#include "services/settings.h"
#include <cstdlib>
#include <utility>

namespace {
const Logger& log()
{
    static const Logger logger("NolvarManager");
    return logger;
}
}

Identity::Identity(Settings& settings, const AppInfo& app, Device& device, Files& files)
    : wantedPassword(Setting::WANTED_MIXED_PASSWORD, settings, app, device, files)
    , m_settings(settings)
    , m_device(device)
    , m_kept(Setting::NOLVAR_MIXED_PASSWORD, settings, app, device, files)
    , m_keptForSignUp(Setting::UPGRADED_MIXED_PASSWORD, settings, app, device, files)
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

void Identity::setKind(std::string_view kind)
{
    m_kind = kind;
    if (kind.empty())
        m_settings.remove(Setting::AUTHENTICATION_TYPE);
    else
        m_settings.set(Setting::AUTHENTICATION_TYPE, kind);
}

void Identity::keep()
{
    m_settings.set(Setting::NOLVAR_EMAIL, email);
    m_kept.set(m_password);
    wantedPassword.clear();
}

void Identity::recall()
{
    m_kind = m_settings.text(Setting::AUTHENTICATION_TYPE);
    email = m_settings.text(Setting::NOLVAR_EMAIL);
    setPassword(m_kept.get());
    m_signUp.reset();
    const auto user = m_settings.text(Setting::UPGRADED_USER_ID);
    if (user.empty())
        return;
    m_signUp = {std::strtoll(user.c_str(), nullptr, 10),
        {m_settings.text(Setting::UPGRADED_EMAIL), m_settings.text(Setting::UPGRADED_FIRST_NAME),
            m_settings.text(Setting::UPGRADED_LAST_NAME), m_keptForSignUp.get()}};
    keepSecret(m_signUp->player.password);
}

void Identity::beginUnkept(std::string_view kind)
{
    clear();
    social = {};
    m_kind = kind;
    m_isKept = false;
}

void Identity::forget()
{
    m_settings.remove(Setting::NOLVAR_EMAIL);
    m_kept.clear();
    wantedPassword.clear();
    clear();
}

void Identity::saveAgain()
{
    for (auto* password : {&m_kept, &m_keptForSignUp, &wantedPassword})
        password->saveAgain();
    m_settings.saveAgain();
}

void Identity::refresh()
{
    if (!m_isKept)
        return;
    m_settings.reload();
    if (m_kind != AuthenticationType::FACEBOOK && (isGuest() || isLast()))
        recall();
}

bool Identity::isLast() const
{
    return m_settings.text(Setting::NOLVAR_EMAIL) == email;
}

bool Identity::takeWantedPassword()
{
    const auto wanted = m_isKept ? wantedPassword.get() : "";
    if (wanted.empty())
        return false;
    setPassword(wanted);
    if (isLast())
        keep();
    else
        wantedPassword.clear();
    return true;
}

void Identity::clear()
{
    email.clear();
    accessToken.clear();
    firstName.clear();
    lastName.clear();
    m_password.clear();
}

void Identity::beginSignUp(SignUp signUp)
{
    const auto& player = signUp.player;
    keepSecret(player.password);
    m_keptForSignUp.set(player.password);
    m_settings.set({{Setting::UPGRADED_EMAIL, player.email}, {Setting::UPGRADED_FIRST_NAME, player.firstName},
        {Setting::UPGRADED_LAST_NAME, player.lastName}, {Setting::UPGRADED_USER_ID, std::to_string(signUp.userId)}});
    m_signUp = std::move(signUp);
}

void Identity::takeSignUp()
{
    auto player = std::move(m_signUp->player);
    email = std::move(player.email);
    firstName = std::move(player.firstName);
    lastName = std::move(player.lastName);
    setPassword(std::move(player.password));
    keep();
    setKind(AuthenticationType::NOLVAR); // from here on he comes in with these
    dropSignUp();
    setGuestAccount(false); // the device id opens nothing any more
}

void Identity::dropSignUp()
{
    m_signUp.reset();
    for (const auto* key :
        {&Setting::UPGRADED_USER_ID, &Setting::UPGRADED_EMAIL, &Setting::UPGRADED_FIRST_NAME, &Setting::UPGRADED_LAST_NAME})
        m_settings.remove(*key);
    m_keptForSignUp.clear();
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
