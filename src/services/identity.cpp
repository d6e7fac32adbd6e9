#include "services/identity.h"
#include "core/log.h"
#include "core/secrets.h"
#include "services/settings.h"
#include <cstdlib>
#include <nlohmann/json.hpp>

Identity::Identity(Settings& settings, const AppInfo& app, Device& device, Files& files)
    : m_settings(settings)
    , m_device(device)
    , m_kept(settings, app, device, files)
{
    // Earlier versions left the password in the settings file.
    if (const auto old = settings.text(Setting::NOLVAR_PASSWORD); old.empty() || m_kept.set(Setting::NOLVAR_MIXED_PASSWORD, old))
        settings.remove(Setting::NOLVAR_PASSWORD);
    hideFromLog(deviceId());
}

void Identity::setPassword(std::string password)
{
    hideFromLog(password);
    m_password = std::move(password);
}

void Identity::letChoose()
{
    if (isLast())
        m_settings.remove(Setting::AUTHENTICATION_TYPE);
    m_kind.clear();
}

void Identity::begin(std::string_view kind)
{
    if (kind == m_kind)
        return;
    forget();
    m_kind = kind;
    if (kind == AuthenticationType::GUEST) {
        m_userId = userOf(Setting::GUEST_USER);
        mergeKeptChange();
    }
    if (m_userId != UNKNOWN || isLast()) // A login tells nothing new of a known guest, so he is kept now.
        keepForNextStart();
}

void Identity::begin(std::string writtenEmail, std::string writtenPassword)
{
    forget();
    email = std::move(writtenEmail);
    setPassword(std::move(writtenPassword));
    if (isLast()) // otherwise the player of another window stays until this login has worked
        keepForNextStart(); // Still without a kind: the next start fills in the form, and does not try what may open no account.
    m_kind = AuthenticationType::NOLVAR;
}

void Identity::beginFromPage(std::string_view kind)
{
    clear();
    social = {};
    m_kind = kind;
    m_isFromPage = true;
}

bool Identity::isLast() const
{
    m_settings.reload();
    return !m_isFromPage && userOf(Setting::LAST_USER) == m_userId;
}

std::int64_t Identity::userOf(const SettingKey& key) const
{
    return std::strtoll(m_settings.text(key).c_str(), nullptr, 10);
}

void Identity::setUserId(std::int64_t userId)
{
    if (userId != m_userId) {
        const bool isLastNow = m_userId == UNKNOWN || isLast(); // UNKNOWN: he has just logged in.
        const auto before = std::exchange(m_userId, userId);
        setChange(m_change); // A change is kept under the user's id, and moves with it.
        if (!m_isFromPage && isLastNow)
            keepForNextStart();
        if (!m_isFromPage)
            m_kept.set(Setting::loginChange(before), "");
    }
    updateGuestAccount();
}

void Identity::updateGuestAccount()
{
    const bool isGuest = m_kind == AuthenticationType::GUEST;
    if (!m_isFromPage && (isGuest || userOf(Setting::GUEST_USER) == m_userId))
        setGuestAccount(isGuest); // If he has signed up, the device id opens nothing any more.
}

void Identity::keepForNextStart()
{
    m_isPasswordSaved = m_kept.set(Setting::NOLVAR_MIXED_PASSWORD, m_password);
    m_settings.set(
        {{Setting::NOLVAR_EMAIL, email}, {Setting::AUTHENTICATION_TYPE, m_kind}, {Setting::LAST_USER, std::to_string(m_userId)}});
}

void Identity::recallLastPlayer()
{
    m_kind = m_settings.text(Setting::AUTHENTICATION_TYPE);
    m_userId = userOf(Setting::LAST_USER);
    email = m_settings.text(Setting::NOLVAR_EMAIL);
    setPassword(m_kept.get(Setting::NOLVAR_MIXED_PASSWORD));
    m_change = keptChange();
}

bool Identity::catchUpWithOtherWindows()
{
    if (!takeNewerLogin()) {
        mergeKeptChange();
        return false;
    }
    if (m_isChangeSaved)
        m_change.reset(); // The other window has carried out the change, or dropped it. What it wants now is its own affair.
    return true;
}

bool Identity::takeNewerLogin()
{
    // Before a login tells the id, the kept password may be one that somebody has only tried in another window.
    if (m_userId == UNKNOWN || !m_isPasswordSaved || !isLast())
        return false;
    const auto kept = m_kept.get(Setting::NOLVAR_MIXED_PASSWORD);
    if (kept.empty() || kept == m_password)
        return false;
    setPassword(kept);
    email = m_settings.text(Setting::NOLVAR_EMAIL);
    m_kind = AuthenticationType::NOLVAR; // The player may have been a guest, and have signed up there.
    return true;
}

void Identity::forget()
{
    const bool wasLast = isLast();
    if (email.empty() && m_userId != UNKNOWN)
        dropUnsent(); // A sign-up that was sent may have worked: the guest's next login finds it out.
    else
        dropChange();
    clear();
    if (wasLast) {
        m_kept.destroy(Setting::NOLVAR_MIXED_PASSWORD);
        keepForNextStart(); // The next start finds nobody.
    }
}

void Identity::clear()
{
    // `social` stays, since SocialLogin may fill it before begin(). It also empties it at a log-out.
    email = accessToken = firstName = lastName = m_password = m_kind = "";
    m_userId = UNKNOWN;
    m_change.reset();
    m_isPasswordSaved = m_isChangeSaved = true;
}

void Identity::saveAgain()
{
    if (!m_isPasswordSaved && isLast())
        keepForNextStart();
    if (!m_isChangeSaved) // A change that is saved stays as it is: another window may have written a later one.
        setChange(m_change);
    m_settings.saveAgain();
}

void Identity::setChange(std::optional<LoginChange> change)
{
    m_change = std::move(change);
    if (!m_isFromPage)
        m_isChangeSaved = m_kept.set(Setting::loginChange(m_userId), m_change ? jsonText(*m_change) : "");
}

std::optional<LoginChange> Identity::keptChange() const
{
    const auto json = Json::parse(m_kept.get(Setting::loginChange(m_userId)), nullptr, false);
    auto change = jsonFields::readIfFits<LoginChange>(&json);
    if (!change)
        return change;
    hideFromLog(change->wanted.password);
    hideFromLog(change->current);
    if (change->sent)
        hideFromLog(change->sent->password);
    return change;
}

// What another window has sent may count already. What this window wants stays.
void Identity::mergeKeptChange()
{
    if (m_userId == UNKNOWN || !m_isChangeSaved) // Without an id, the kept change may be that of another new player.
        return;
    m_settings.reload();
    const auto kept = keptChange();
    if (!m_change)
        m_change = kept;
    else if (kept && kept->sent)
        m_change->sent = kept->sent;
}

void Identity::want(NewPlayer player, std::string current)
{
    takeNewerLogin(); // What he wants now is newer than what another window has done.
    mergeKeptChange();
    auto sent = m_change ? m_change->sent : std::nullopt;
    if (isNew() && sent && sent->email != player.email)
        sent.reset(); // What was sent was for another account.
    hideFromLog(player.password);
    hideFromLog(current);
    setChange(LoginChange{std::move(player), std::move(sent), std::move(current)});
}

void Identity::setSent()
{
    takeNewerLogin(); // Another window may have set a password since the player wrote this one.
    auto& wanted = m_change->wanted;
    if (!email.empty()) // Only the password of an account can be changed.
        wanted = {email, firstName, lastName, wanted.password};
    m_change->sent = wanted;
    setChange(m_change);
}

void Identity::applySent()
{
    auto [wanted, sent, current] = *m_change;
    if (current == m_password)
        current.clear(); // He has typed the password from before, and could not know that it counts no longer.
    if (!takeNewerLogin()) { // otherwise another window has set a later password
        email = sent->email;
        firstName = sent->firstName;
        lastName = sent->lastName;
        setPassword(sent->password);
        m_kind = AuthenticationType::NOLVAR;
        if (isLast())
            keepForNextStart();
    }
    const bool wantsMore = wanted.password != sent->password;
    dropChange();
    if (wantsMore) // `current` belongs to this later wish
        want(std::move(wanted), std::move(current));
    updateGuestAccount();
}

void Identity::dropUnsent()
{
    if (!m_change)
        return; // The kept one is another window's.
    mergeKeptChange();
    if (m_change->sent)
        want(*m_change->sent); // It may count already.
    else
        dropChange();
}

std::string Identity::deviceId()
{
    if (const auto stored = m_settings.text(Setting::GUEST_ACCOUNT_ID); !stored.empty())
        m_deviceId = stored;
    if (m_deviceId.empty())
        m_deviceId = m_device.id();
    return m_deviceId;
}

bool Identity::hasGuestAccount() const
{
    m_settings.reload(); // Another window may have made the guest, or signed him up.
    return !m_settings.text(Setting::GUEST_ACCOUNT_ID).empty();
}

void Identity::setGuestAccount(bool exists)
{
    if (exists != hasGuestAccount())
        Logger("NolvarManager").info("guest account on this device: {exists}", {{"exists", exists}});
    const auto id = deviceId(); // read before the setting goes, so that the id stays the same in this run
    m_settings.set(
        {{Setting::GUEST_ACCOUNT_ID, exists ? id : ""}, {Setting::GUEST_USER, exists ? std::to_string(m_userId) : ""}});
}

void Identity::loseGuest()
{
    m_settings.reload();
    if (userOf(Setting::GUEST_USER) == m_userId) { // otherwise another window has made a new guest, who stays
        setGuestAccount(false);
        m_settings.remove(Setting::GUEST_WARNING); // The next guest is told again that he can lose what he wins.
    }
    forget();
}
