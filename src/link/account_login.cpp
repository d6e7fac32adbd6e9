#include "link/account_login.h"

AccountLogin::AccountLogin(
    Loop& loop, RestClient& rest, Identity& identity, Settings& settings, LoginCalls& calls, std::function<void(Outcome)> done)
    : m_rest(rest)
    , m_identity(identity)
    , m_settings(settings)
    , m_calls(calls)
    , m_done(std::move(done))
    , m_timer(loop)
{
}

std::string_view AccountLogin::prepareSignUp(NewPlayer player)
{
    callOffSignUp();
    if (m_identity.hasGuestAccount()) {
        m_guestsSignUp = std::move(player);
        return AuthenticationType::GUEST;
    }
    m_identity.email = player.email;
    m_identity.setPassword(player.password);
    m_identity.keep();
    m_identity.beginSignUp({.player = std::move(player)});
    return AuthenticationType::NOLVAR;
}

void AccountLogin::callOffSignUp()
{
    m_hasSignedUp = false;
    m_guestsSignUp.reset();
    if (m_identity.isNew())
        m_identity.dropSignUp();
}

void AccountLogin::signedUp()
{
    callOffSignUp();
    m_hasSignedUp = true;
}

void AccountLogin::begin()
{
    m_making = Making::NotTried;
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    enter((isGuest ? !m_identity.hasGuestAccount() : m_identity.isNew()) ? Step::MakingAccount : Step::LoggingIn);
}

void AccountLogin::stop()
{
    m_current.reset();
    m_timer.stop();
}

void AccountLogin::enter(Step step)
{
    constexpr int TimeLimit = 30'000; // ms
    m_step = step;
    m_current.emplace();
    m_timer.once(TimeLimit, [this] { failed(); });
    switch (step) {
    case Step::MakingAccount:
        return makeAccount();
    case Step::LoggingIn:
        return logIn();
    case Step::Upgrading:
        return upgradeGuest();
    default:
        return settleSignUp();
    }
}

// It may exist already, if the settings were lost or the answer was. The login tells.
void AccountLogin::makeAccount()
{
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    const auto id = m_identity.deviceId();
    m_calls.makeAccount(
        isGuest ? NewPlayer{id, "", "", id} : m_identity.signUp()->player, *m_current, [this, isGuest](const Result<>& result) {
            m_making = result || result.isRefused() ? Making::Answered : Making::Failed;
            if (isGuest && result && m_identity.hasGuestAccount())
                m_settings.remove(Setting::GUEST_WARNING); // what he had is gone: he is told again what a guest is
            if (!isGuest && result)
                signedUp();
            enter(Step::LoggingIn);
        });
}

void AccountLogin::logIn()
{
    const auto request = m_calls.credentials();
    m_tried = request.context;
    m_calls.logIn(request, *m_current, [this](const Result<LoginReply>& login) {
        if (login)
            goOn(*login);
        else if (login.isRefused())
            refused();
        else
            failed();
    });
}

void AccountLogin::refused()
{
    // In another window he may have signed up, changed his password or logged out, and here an earlier change may have an answer.
    m_identity.refresh();
    if (m_calls.credentials().context != m_tried || m_identity.takeWantedPassword()) {
        signedUp();
        return m_identity.kind().empty() ? finish(Outcome::Refused) : begin();
    }
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    if (isGuest && m_identity.signUp())
        enter(Step::Settling);
    else if (isGuest && m_making == Making::NotTried)
        enter(Step::MakingAccount); // the server has lost him
    else
        finish(m_making == Making::Failed ? Outcome::Failed : Outcome::Refused);
}

void AccountLogin::settleSignUp()
{
    const auto& signUp = *m_identity.signUp();
    m_calls.logIn(LoginCalls::credentials(signUp.player.email, signUp.player.password), *m_current,
        [this, userId = signUp.userId](const Result<LoginReply>& login) {
            if (login && login->loginUser.userId == userId) { // not somebody's with the same e-mail
                m_identity.takeSignUp();
                signedUp();
                return goOn(*login);
            }
            if (m_step == Step::Confirming || (!login && !login.isRefused()))
                return failed();
            m_identity.dropSignUp();
            refused();
        });
}

void AccountLogin::goOn(const LoginReply& login)
{
    m_rest.begin(login);
    const auto userId = login.loginUser.userId;
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    if (isGuest && m_guestsSignUp)
        m_identity.beginSignUp({userId, *std::exchange(m_guestsSignUp, {})});
    if (!isGuest && m_identity.signUp() && m_identity.signUp()->userId == userId) { // it has succeeded, and he knows
        m_identity.dropSignUp();
        m_identity.setGuestAccount(false);
    }
    if (isGuest && m_identity.signUp())
        enter(Step::Upgrading);
    else
        finish(Outcome::In);
}

// Whether it succeeds or not, he comes in. While nobody knows, the next login tries again.
void AccountLogin::upgradeGuest()
{
    m_calls.upgradeGuest(*m_identity.signUp(), *m_current, [this](const Result<>& result) {
        if (!result && !result.isRefused())
            return failed();
        if (result) {
            m_log.info("upgrade guest account OK");
            m_identity.takeSignUp();
            signedUp();
        } else {
            m_identity.dropSignUp();
        }
        finish(Outcome::In);
    });
}

void AccountLogin::failed()
{
    if (m_step == Step::Upgrading)
        enter(Step::Confirming);
    else
        finish(m_step == Step::Confirming ? Outcome::In : Outcome::Failed);
}

void AccountLogin::finish(Outcome outcome)
{
    stop();
    m_done(outcome);
}
