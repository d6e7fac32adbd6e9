#include "link/connection_flow.h"
#include "core/app_events.h"

namespace {
constexpr int GAME_SERVER_PORT = 9899;
constexpr int ATTEMPTS = 3; // then the player is asked
// Milliseconds
constexpr int REST_TIMEOUT = 30000, SERVER_TIMEOUT = 15000;
constexpr int FIRST_PAUSE = 2000, NEXT_PAUSE = 10000; // before the next attempt
constexpr int PATIENCE = 15000, PATIENCE_AFTER_SILENCE = 5000; // before the player is told why he waits
}

ConnectionFlow::ConnectionFlow(Parts parts)
    : m_parts(std::move(parts))
    , m_calls(m_parts.rest, m_parts.loop.clock(), m_parts.client)
    , m_tokenRefresh(m_parts.loop, m_parts.rest, m_parts.link.transactionHandler, m_parts.activation,
          [this] { lost(HealthMonitor::Loss::Silent); })
    , m_passwordUpdate(m_calls, m_parts.rest, m_parts.identity)
    , m_timer(m_parts.loop)
    , m_patience(m_parts.loop)
{
    m_parts.monitor.on(HealthMonitor::LOST, m_lifetime, [this](HealthMonitor::Loss loss) { lost(loss); });
    // In the background no message is handled, so a login would never end. It begins anew after the return.
    m_parts.activation.on(Activation::STOPPED, m_lifetime, [this] {
        m_step.reset();
        m_timer.stop();
        m_patience.stop();
    });
    m_parts.activation.on(
        Activation::STARTED, m_lifetime,
        [this] {
            if (m_state == State::Asking)
                reconnect(); // perhaps he has turned on what was missing
            else if (m_state > State::Asking)
                begin();
        },
        Activation::CONNECTION_FIRST + 1); // before the monitor finds that there is no link
}

void ConnectionFlow::connect(std::string_view kind)
{
    m_newPlayer.reset();
    start(kind);
}

void ConnectionFlow::signUp(NewPlayer player)
{
    auto& identity = m_parts.identity;
    if (identity.kind() == AuthenticationType::NOLVAR)
        return reconnect(); // an earlier one has just succeeded after all
    const bool isGuest = identity.hasGuestAccount();
    if (!isGuest) { // kept before the service hears of it, for its answer may be lost
        identity.email = player.email;
        identity.setPassword(player.password);
        identity.keep();
    }
    m_newPlayer = std::move(player);
    start(isGuest ? AuthenticationType::GUEST : AuthenticationType::NOLVAR);
}

void ConnectionFlow::start(std::string_view kind)
{
    if (m_parts.page) {
        m_parts.page->forget();
    } else if (kind == AuthenticationType::NOLVAR) {
        m_parts.identity.setKind(kind);
    } else if (kind != m_parts.identity.kind()) { // a guest who signs up may have done so in another window, too
        m_parts.identity.forget();
        m_parts.identity.setKind(kind);
    }
    m_parts.prompt.close();
    m_tokenRefresh.stop();
    m_passwordUpdate.stop();
    m_parts.monitor.holdRequests(); // until it is known who comes
    m_parts.link.connectionHandler.close();
    m_isPatient = false;
    m_attempts = 0;
    m_hasAskedPage = false;
    begin();
}

void ConnectionFlow::reconnect()
{
    m_isPatient = true;
    m_attempts = 0;
    m_hasAskedPage = false;
    begin();
}

void ConnectionFlow::logOut()
{
    enter(State::Nobody);
    m_newPlayer.reset();
    m_calls.endSession();
    m_tokenRefresh.stop();
    m_passwordUpdate.stop();
    m_parts.prompt.close();
    m_parts.link.connectionHandler.close();
    m_parts.monitor.reset();
    m_parts.link.model.player.begin();
}

void ConnectionFlow::enter(State state)
{
    m_state = state;
    m_step.emplace();
    m_timer.stop();
    if (state <= State::Asking)
        m_patience.stop();
    if (state < State::AskingPage || !m_parts.activation.isRunning())
        return;
    m_parts.prompt.setBusy();
    m_timer.once(state == State::Entering ? SERVER_TIMEOUT : REST_TIMEOUT, [this] { failed(Fault::Silence); });
    switch (state) {
    case State::AskingPage:
        return askPage();
    case State::MakingAccount:
        return makeAccount();
    case State::LoggingIn:
        return logIn();
    case State::Settling:
    case State::Confirming:
        return settleUpgrade();
    case State::Upgrading:
        return upgradeGuest();
    case State::FindingServer:
        return findServer();
    default:
        return enterServer();
    }
}

void ConnectionFlow::begin()
{
    if (!m_patience.isRunning())
        explainAfter(PATIENCE);
    if (m_parts.page && !m_parts.page->isKnown())
        return enter(State::AskingPage);
    const auto& identity = m_parts.identity;
    m_making = Making::NotTried;
    const bool isNew = identity.kind() == AuthenticationType::GUEST ? !identity.hasGuestAccount() : m_newPlayer.has_value();
    enter(isNew ? State::MakingAccount : State::LoggingIn);
}

void ConnectionFlow::askPage()
{
    m_hasAskedPage = true;
    m_parts.page->ask(
        *m_step, [this](bool isKnown) { isKnown ? enter(State::LoggingIn) : ask(ReconnectPrompt::Reason::LinkLost); });
}

// It may exist already, if the settings were lost or the answer was. The login tells.
void ConnectionFlow::makeAccount()
{
    auto& identity = m_parts.identity;
    const bool isGuest = identity.kind() == AuthenticationType::GUEST;
    const auto id = identity.deviceId();
    m_calls.makeAccount(isGuest ? NewPlayer{id, "", "", id} : *m_newPlayer, *m_step, [this, isGuest](const Result<>& result) {
        m_making = result || result.isRefused() ? Making::Answered : Making::Failed;
        if (isGuest && result && m_parts.identity.hasGuestAccount())
            m_parts.settings.remove(Setting::GUEST_WARNING); // what he had is gone: he is told again what a guest is
        if (!isGuest && result)
            hasAccount();
        enter(State::LoggingIn);
    });
}

// A sign-up has succeeded: from now on he only has to get in.
void ConnectionFlow::hasAccount()
{
    m_newPlayer.reset();
    m_isPatient = true;
}

LoginRequest ConnectionFlow::credentials() const
{
    const auto& kind = m_parts.identity.kind();
    auto& identity = m_parts.identity;
    if (kind == AuthenticationType::FACEBOOK)
        return {identity.social.id, identity.social.token, std::string(LoginType::FACEBOOK_TOKEN)};
    if (kind == AuthenticationType::GUEST)
        return {identity.deviceId(), identity.deviceId(), std::string(LoginType::NOLVAR_USER)};
    if (identity.password().empty()) // a page has logged him in by itself, and gives a token
        return {identity.email, identity.accessToken, std::string(LoginType::NOLVAR_TOKEN)};
    return {identity.email, identity.password(), std::string(LoginType::NOLVAR_USER)};
}

void ConnectionFlow::logIn()
{
    const auto request = credentials();
    m_calls.logIn(request, *m_step, [this, identifier = request.identifier](const Result<LoginReply>& login) {
        if (login)
            goOn(*login, identifier);
        else
            login.isRefused() ? refused() : failed();
    });
}

void ConnectionFlow::refused()
{
    auto& identity = m_parts.identity;
    if (m_parts.page && !m_hasAskedPage)
        return enter(State::AskingPage); // what it had told has ended
    if (!m_parts.page && identity.findOther()) {
        hasAccount();
        return identity.kind().empty() ? end(Outcome::Refused) : begin(); // he may have logged out there
    }
    const bool isGuest = identity.kind() == AuthenticationType::GUEST;
    if (isGuest && identity.upgrade())
        enter(State::Settling);
    else if (isGuest && m_making == Making::NotTried)
        enter(State::MakingAccount); // the server has lost him
    else if (m_making == Making::Failed)
        failed();
    else
        end(Outcome::Refused);
}

void ConnectionFlow::settleUpgrade()
{
    const auto& upgrade = *m_parts.identity.upgrade();
    const auto& player = upgrade.player;
    m_calls.logIn({player.email, player.password, std::string(LoginType::NOLVAR_USER)}, *m_step,
        [this, userId = upgrade.userId](const Result<LoginReply>& login) {
            auto& identity = m_parts.identity;
            if (login && login->loginUser.userId == userId) { // not somebody's with the same e-mail
                identity.takeUpgrade();
                hasAccount();
                return goOn(*login, identity.email);
            }
            if (m_state == State::Confirming || (!login && !login.isRefused()))
                return failed();
            identity.dropUpgrade();
            refused();
        });
}

void ConnectionFlow::goOn(const LoginReply& login, const std::string& identifier)
{
    auto& identity = m_parts.identity;
    auto& player = m_parts.link.model.player;
    const auto userId = login.loginUser.userId;
    m_parts.rest.begin(login);
    if (player.userId != userId) {
        m_parts.monitor.reset();
        player.begin(identity.kind() == AuthenticationType::FACEBOOK ? AccountTypeId::FACEBOOK : AccountTypeId::NOLVAR);
    }
    player.userId = userId;
    player.externalId = identifier;
    m_parts.settings.setPlayer(userId);
    m_tokenRefresh.schedule();
    const bool isGuest = identity.kind() == AuthenticationType::GUEST;
    if (isGuest && m_newPlayer)
        identity.beginUpgrade({userId, *std::exchange(m_newPlayer, {})});
    if (!isGuest && identity.upgrade() && identity.upgrade()->userId == userId) { // it has succeeded, and he knows
        identity.dropUpgrade();
        identity.setGuestAccount(false);
    }
    enter(isGuest && identity.upgrade() ? State::Upgrading : State::FindingServer);
}

// Whether it succeeds or not, he comes in. While nobody knows, the next login tries again.
void ConnectionFlow::upgradeGuest()
{
    m_calls.upgradeGuest(*m_parts.identity.upgrade(), *m_step, [this](const Result<>& result) {
        auto& identity = m_parts.identity;
        if (!result && !result.isRefused())
            return failed();
        if (result.isRefused())
            identity.dropUpgrade();
        if (result) {
            m_log.info("upgrade guest account OK");
            identity.takeUpgrade();
            hasAccount();
            m_parts.link.model.player.externalId = identity.email;
        }
        enter(State::FindingServer);
    });
}

void ConnectionFlow::findServer()
{
    m_calls.findServer(m_parts.link.model.player.userId, *m_step, [this](const Result<std::string>& host) {
        if (!host)
            return failed();
        m_log.info("routed host: {host}:{port}", {{"host", *host}, {"port", GAME_SERVER_PORT}});
        m_parts.link.connectionHandler.setServers({{*host, GAME_SERVER_PORT, Encryption::None}});
        enter(State::Entering);
    });
}

void ConnectionFlow::enterServer()
{
    m_parts.monitor.holdRequests();
    AuthRequest request;
    request.session = m_parts.monitor.sessionToContinue();
    if (request.session.empty())
        request.session = m_parts.rest.session().id;
    request.applicationToken = m_parts.rest.session().applicationToken.text;
    m_parts.link.connectionHandler.login(std::move(request), *m_step, [this](const Result<>& result) {
        if (result)
            return letIn();
        m_log.warn("Authentication error: {errorMessage}", {{"errorMessage", result.error()}});
        failed();
    });
}

void ConnectionFlow::letIn()
{
    enter(State::LoggedIn);
    m_newPlayer.reset();
    auto& player = m_parts.link.model.player;
    auto& identity = m_parts.identity;
    if (identity.kind() == AuthenticationType::NOLVAR) {
        identity.firstName = player.firstName;
        identity.lastName = player.lastName;
        player.displayName = player.firstName + " " + player.lastName;
    } else if (identity.kind() == AuthenticationType::FACEBOOK) {
        player.displayName = identity.social.name;
    } else {
        identity.setGuestAccount(true);
    }
    m_parts.monitor.start();
    m_parts.prompt.close();
    dispatch(ENDED, Outcome::In);
    if (m_state == State::LoggedIn) // whoever was told has not begun another login, or a log-out
        player.dispatch(AppEvent::PLAYER_RECONNECT); // last of all, so that screens that are built now miss nothing
}

void ConnectionFlow::failed(Fault fault)
{
    if (m_state == State::AskingPage) // its answer counts until he presses the button
        return openPrompt(ReconnectPrompt::Reason::LinkLost);
    if (m_state == State::Upgrading)
        return enter(State::Confirming);
    if (m_state == State::Confirming)
        return enter(State::FindingServer);
    const bool isServer = m_state == State::Entering, isServerSilent = isServer && fault == Fault::Silence;
    m_log.warn("login attempt {number} has failed at step {step}", {{"number", ++m_attempts}, {"step", int(m_state)}});
    if (!m_isPatient && !isServerSilent)
        return end(Outcome::Failed);
    if (m_attempts >= ATTEMPTS)
        return ask(ReconnectPrompt::Reason::LinkLost);
    enter(State::Pausing);
    const bool isSameLogin = isServer && m_isPatient;
    const int pause = isServer || m_attempts == 1 ? FIRST_PAUSE : NEXT_PAUSE;
    m_timer.once(isServerSilent ? 0 : pause, [this, isSameLogin] { isSameLogin ? enter(State::Entering) : begin(); });
}

void ConnectionFlow::end(Outcome outcome)
{
    enter(State::Nobody);
    m_calls.endSession();
    m_tokenRefresh.stop();
    if (m_parts.page) { // he has no other account to choose there
        m_parts.page->forget();
        return ask(ReconnectPrompt::Reason::LinkLost);
    }
    m_parts.prompt.close();
    if (std::exchange(m_newPlayer, {}) && m_parts.identity.kind() == AuthenticationType::NOLVAR)
        m_parts.identity.setKind(""); // there is no such account
    dispatch(ENDED, outcome);
}

void ConnectionFlow::ask(ReconnectPrompt::Reason reason)
{
    enter(State::Asking);
    openPrompt(reason);
}

void ConnectionFlow::openPrompt(ReconnectPrompt::Reason reason)
{
    m_parts.prompt.open(reason, m_lifetime.bind([this] { reconnect(); }));
}

// What is under way goes on, and closes the prompt when it succeeds. A page may have questions of its own.
void ConnectionFlow::explainAfter(int milliseconds)
{
    m_patience.once(milliseconds, [this] {
        if (m_state == State::AskingPage)
            return;
        openPrompt(ReconnectPrompt::Reason::LinkLost);
        m_parts.prompt.setBusy();
    });
}

void ConnectionFlow::lost(HealthMonitor::Loss loss)
{
    if (m_state != State::LoggedIn)
        return; // a login is under way already
    if (loss == HealthMonitor::Loss::Silent) {
        explainAfter(PATIENCE_AFTER_SILENCE);
        return reconnect();
    }
    ask(loss == HealthMonitor::Loss::Idle ? ReconnectPrompt::Reason::Idle : ReconnectPrompt::Reason::LinkLost);
}
