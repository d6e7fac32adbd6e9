#include "link/connection_flow.h"
#include "core/app_events.h"
#include "services/rest_values.h"

namespace {
constexpr int GAME_SERVER_PORT = 9899;
constexpr int ATTEMPTS = 3; // then the player is asked
// Milliseconds
constexpr int REST_TIMEOUT = 30000, SERVER_TIMEOUT = 15000;
constexpr int REST_PAUSE = 10000, SERVER_PAUSE = 2000; // before the next attempt
}

ConnectionFlow::ConnectionFlow(Parts parts)
    : m_parts(std::move(parts))
    , m_tokenRefresh(m_parts.loop, m_parts.rest, m_parts.link.transactionHandler, m_parts.activation,
          [this] { lost(HealthMonitor::Loss::Silent); })
    , m_timer(m_parts.loop)
{
    m_parts.monitor.on(HealthMonitor::LOST, m_lifetime, [this](HealthMonitor::Loss loss) { lost(loss); });
    // In the background no message is handled, so a login would never end. It begins anew after the return.
    m_parts.activation.on(Activation::STOPPED, m_lifetime, [this] {
        m_wasInterrupted = m_chain.has_value();
        m_chain.reset();
        m_timer.stop();
    });
    m_parts.activation.on(Activation::STARTED, m_lifetime, [this] {
        if (std::exchange(m_wasInterrupted, false) && !m_chain)
            reconnect();
    });
}

void ConnectionFlow::connect(std::string_view kind, const Lifetime& owner, Done done)
{
    disconnect();
    m_kind = kind;
    m_done = owner.bind(std::move(done));
    m_clientSession = makeClientSession(m_parts.loop.clock());
    if (kind != AuthenticationType::GUEST) {
        m_parts.identity.isUpgradePending = false; // that is meant for a guest's account alone
    } else {
        m_parts.identity.accessToken.clear();
        if (!m_parts.identity.isUpgradePending)
            m_parts.identity.email.clear();
    }
    reconnect();
}

void ConnectionFlow::logOut()
{
    disconnect();
    m_parts.monitor.reset();
    m_parts.link.model.player.begin();
}

void ConnectionFlow::disconnect()
{
    m_chain.reset();
    m_timer.stop();
    m_done = nullptr;
    m_hasLoggedIn = false;
    m_tokenRefresh.stop();
    m_parts.prompt.close();
    m_parts.monitor.holdRequests(); // until it is known who comes
    m_parts.link.connectionHandler.close();
}

void ConnectionFlow::reconnect()
{
    m_attempts = 0;
    logIn();
}

LoginRequest ConnectionFlow::credentials() const
{
    auto& identity = m_parts.identity;
    LoginRequest request;
    if (m_kind == AuthenticationType::FACEBOOK) {
        request.identifier = identity.social.id;
        request.context = identity.social.token;
        request.loginType = LoginType::FACEBOOK_TOKEN;
    } else if (m_kind == AuthenticationType::GUEST) {
        request.identifier = request.context = identity.deviceId();
        request.loginType = LoginType::NOLVAR_USER;
    } else {
        const bool hasPassword = !identity.password().empty(); // a page has logged him in by itself, and gives a token
        request.identifier = identity.email;
        request.context = hasPassword ? identity.password() : identity.accessToken;
        request.loginType = hasPassword ? LoginType::NOLVAR_USER : LoginType::NOLVAR_TOKEN;
    }
    request.analyticsData = m_parts.analytics;
    request.clientSessionId = m_clientSession;
    request.timezoneOffset = timezoneOffset(m_parts.loop.clock());
    return request;
}

void ConnectionFlow::logIn()
{
    m_chain.emplace();
    m_timer.once(REST_TIMEOUT, [this] { failed(Step::Rest); });
    if (m_kind == AuthenticationType::GUEST && !m_parts.identity.hasGuestAccount())
        makeGuestAccount();
    else
        logInOverRest();
}

NewAccount ConnectionFlow::newAccount() const
{
    NewAccount account;
    account.countryCode = m_parts.country;
    account.languageCode = m_parts.language;
    account.timezoneOffset = timezoneOffset(m_parts.loop.clock());
    account.analyticsData = m_parts.analytics;
    return account;
}

// It may exist already, if the settings were lost or the answer was. The login will tell.
void ConnectionFlow::makeGuestAccount()
{
    auto account = newAccount();
    account.externalId = account.emailAddress = account.externalPassword = m_parts.identity.deviceId();
    m_parts.rest.create(account, *m_chain, [this](const auto&) { logInOverRest(); });
}

void ConnectionFlow::logInOverRest()
{
    const auto request = credentials();
    m_parts.rest.login(request, *m_chain, [this, identifier = request.identifier](const Result<LoginReply>& reply) {
        const bool isUpgrading = m_parts.identity.isUpgradePending, isGuest = m_kind == AuthenticationType::GUEST;
        if (!reply && isUpgrading) {
            // The upgrade may have succeeded without its answer: then only the new account opens.
            m_kind = isGuest ? AuthenticationType::NOLVAR : AuthenticationType::GUEST;
            return isGuest ? logInOverRest() : failed(Step::Rest);
        }
        if (!reply)
            return failed(Step::Rest);
        auto& player = m_parts.link.model.player;
        const auto userId = reply->loginUser.userId;
        if (player.userId != userId) {
            m_parts.monitor.reset();
            player.begin(m_kind == AuthenticationType::FACEBOOK ? AccountTypeId::FACEBOOK : AccountTypeId::NOLVAR);
        }
        player.userId = userId;
        player.externalId = identifier;
        m_parts.settings.setPlayer(userId);
        m_tokenRefresh.schedule();
        if (isUpgrading && isGuest)
            return upgradeGuest();
        if (isUpgrading)
            upgraded();
        findServer();
    });
}

void ConnectionFlow::findServer()
{
    const RouterQuestion question{m_parts.analytics.applicationId, m_parts.link.model.player.userId};
    m_parts.rest.find<RouterReply>(question, *m_chain, [this](const Result<RouterReply>& reply) {
        if (!reply || reply->host.empty())
            return failed(Step::Router);
        m_log.info("routed host: {host}:{port}", {{"host", reply->host}, {"port", GAME_SERVER_PORT}});
        m_parts.link.connectionHandler.setServer(reply->host, GAME_SERVER_PORT);
        connectToServer();
    });
}

void ConnectionFlow::connectToServer()
{
    m_timer.once(SERVER_TIMEOUT, [this] { failed(Step::Silent); });
    m_parts.monitor.holdRequests();
    AuthRequest request;
    request.session = m_parts.monitor.sessionToContinue();
    if (request.session.empty())
        request.session = m_parts.rest.session().id;
    request.applicationToken = m_parts.rest.session().applicationToken.text;
    m_parts.link.connectionHandler.login(std::move(request), *m_chain, [this](const Result<>& result) {
        if (result)
            return loggedIn();
        m_log.warn("Authentication error: {errorMessage}", {{"errorMessage", result.error()}});
        failed(Step::Refused);
    });
}

void ConnectionFlow::loggedIn()
{
    m_chain.reset();
    m_timer.stop();
    m_attempts = 0;
    auto& player = m_parts.link.model.player;
    auto& identity = m_parts.identity;
    if (m_kind == AuthenticationType::NOLVAR) {
        identity.firstName = player.firstName;
        identity.lastName = player.lastName;
        player.displayName = player.firstName + " " + player.lastName;
    } else if (m_kind == AuthenticationType::FACEBOOK) {
        player.displayName = identity.social.name;
    } else if (!identity.isUpgradePending) {
        identity.setGuestAccount(true);
    }
    m_hasLoggedIn = true;
    m_parts.monitor.start();
    m_parts.prompt.close();
    end(true);
    if (m_hasLoggedIn) // whoever was called has not begun another login, or a log-out
        player.dispatch(AppEvent::PLAYER_RECONNECT); // last of all, so that screens that are built now miss nothing
}

void ConnectionFlow::failed(Step step)
{
    m_log.warn("login attempt {number} has failed at step {step}", {{"number", ++m_attempts}, {"step", int(step)}});
    m_timer.stop();
    m_chain.emplace(); // a late answer is not wanted any more
    const bool isSilent = step == Step::Silent, isRest = step == Step::Rest || step == Step::Router;
    if (!m_hasLoggedIn && !isSilent)
        return end(false);
    if (m_attempts >= ATTEMPTS || (isRest && m_parts.prompt.isOpen())) {
        m_chain.reset();
        return askPlayer(ReconnectPrompt::Reason::LinkLost);
    }
    if (!m_hasLoggedIn)
        logIn();
    else if (isSilent)
        connectToServer();
    else
        m_timer.once(isRest ? REST_PAUSE : SERVER_PAUSE, [this, isRest] { isRest ? logIn() : connectToServer(); });
}

void ConnectionFlow::end(bool success)
{
    m_chain.reset();
    if (!success)
        m_parts.prompt.enableButton();
    if (const auto done = std::exchange(m_done, nullptr))
        done(success);
}

void ConnectionFlow::askPlayer(ReconnectPrompt::Reason reason)
{
    m_parts.prompt.open(reason, m_lifetime.bind([this] { reconnect(); }));
}

void ConnectionFlow::lost(HealthMonitor::Loss loss)
{
    if (m_chain || !m_hasLoggedIn)
        return; // a login is under way, or has failed
    if (loss == HealthMonitor::Loss::Silent)
        reconnect();
    else
        askPlayer(loss == HealthMonitor::Loss::Idle ? ReconnectPrompt::Reason::Idle : ReconnectPrompt::Reason::LinkLost);
}

// A part of the login, so that whoever has asked for it knows at the end whether it succeeded. When it is refused he goes on
// as a guest, and the next login tries again.
void ConnectionFlow::upgradeGuest()
{
    auto& identity = m_parts.identity;
    GuestUpgrade upgrade{.userId = m_parts.rest.session().user.userId};
    upgrade.firstName = identity.firstName;
    upgrade.lastName = identity.lastName;
    upgrade.email = upgrade.extId = identity.email;
    upgrade.password = identity.password();
    m_parts.rest.update(upgrade, *m_chain, [this](const Result<>& result) {
        if (result)
            upgraded();
        findServer();
    });
}

// From now on the device id opens nothing.
void ConnectionFlow::upgraded()
{
    m_log.info("upgrade guest account OK");
    auto& identity = m_parts.identity;
    identity.isUpgradePending = false;
    identity.setGuestAccount(false);
    m_parts.link.model.player.externalId = identity.email;
    m_kind = AuthenticationType::NOLVAR;
    m_parts.settings.set(Setting::AUTHENTICATION_TYPE, m_kind);
    identity.keep();
}
