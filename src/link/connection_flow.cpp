#include "link/connection_flow.h"
#include "core/app_events.h"

namespace {
constexpr int GAME_SERVER_PORT = 9899;
constexpr int ATTEMPTS = 3; // then the player is asked
// Milliseconds
constexpr int TIMEOUT = 30000, SERVER_TIMEOUT = 15000; // of one step
constexpr int SHORT_PAUSE = 2000, LONG_PAUSE = 10000; // before the next attempt
constexpr int PATIENCE = 15000, PATIENCE_AFTER_SILENCE = 5000; // before the player is told why he waits
}

ConnectionFlow::ConnectionFlow(Parts parts)
    : m_parts(std::move(parts))
    , m_calls(m_parts.rest, m_parts.identity, m_parts.loop.clock(), m_parts.client)
    , m_account(
          m_parts.loop, m_parts.rest, m_parts.identity, m_calls,
          [this](AccountLogin::Outcome outcome) { accountAnswered(outcome); },
          [this](AccountLogin::News news) { changeAnswered(news); })
    , m_tokenRefresh(m_parts.loop, m_parts.rest, m_parts.link.transactionHandler, m_parts.activation,
          [this] { lost(HealthMonitor::Loss::Silent); }) // a new login brings a token
    , m_patience(m_parts.loop)
{
    m_parts.monitor.on(HealthMonitor::LOST, m_lifetime, [this](HealthMonitor::Loss loss) { lost(loss); });
    // In the background no message is handled, so a login would never end. The login begins anew after the return.
    m_parts.activation.on(Activation::STOPPED, m_lifetime, [this] {
        if (isLoggingIn())
            enter(State::Pausing);
    });
    m_parts.activation.on(
        Activation::STARTED, m_lifetime,
        [this] {
            if (m_state == State::Asking)
                reconnect(); // perhaps he has turned on what was missing
            else if (isLoggingIn())
                begin();
        },
        Activation::CONNECTION_FIRST + 1); // before the monitor finds that there is no link
}

void ConnectionFlow::signUp(NewPlayer player)
{
    auto& identity = m_parts.identity;
    if (identity.kind().empty())
        identity.begin(identity.hasGuestAccount() ? AuthenticationType::GUEST : AuthenticationType::NOLVAR);
    m_log.info(identity.kind() == AuthenticationType::GUEST ? "guest account found, needs upgrade"
                                                            : "no guest account found, create new nolvar account");
    identity.want(std::move(player));
    connect(identity.kind()); // finds this kind begun already, and keeps what the player wants
}

void ConnectionFlow::changePassword(const std::string& current, const std::string& wanted)
{
    m_parts.identity.want({.password = wanted}, current);
    if (m_state == State::LoggedIn)
        m_account.change();
    else
        reconnect(); // which carries out the change, too
}

void ConnectionFlow::connect(std::string_view kind)
{
    if (m_parts.page)
        m_parts.page->forget();
    else
        m_parts.identity.begin(kind);
    m_parts.prompt.close();
    m_tokenRefresh.stop();
    leaveServer(); // until it is known who comes
    m_login = {};
    begin();
}

void ConnectionFlow::reconnect()
{
    m_login = {.triesAgain = true};
    begin();
}

void ConnectionFlow::logOut()
{
    enter(State::Nobody);
    m_news.reset(); // The news are not for whoever comes next.
    m_parts.prompt.close();
    m_parts.monitor.reset();
    m_parts.link.model.player.begin();
}

void ConnectionFlow::enter(State state)
{
    if (state != State::Asking) // While he is asked, a change of his password goes on.
        m_account.stop();
    m_state = state;
    m_step.emplace();
    if (state == State::Nobody) {
        m_calls.endSession();
        m_tokenRefresh.stop();
        leaveServer(); // the link still stands after a log-out, or if the player only needed a new token
    }
    if (!isLoggingIn() || !m_parts.activation.isRunning()) // in the background no login goes on
        m_patience.stop();
    else if (state != State::Pausing)
        takeStep();
}

void ConnectionFlow::takeStep()
{
    m_parts.prompt.setBusy();
    if (m_state == State::LoggingIn)
        return m_account.begin(); // which has time limits of its own
    const int limit = m_state == State::Entering ? SERVER_TIMEOUT : TIMEOUT;
    m_parts.loop.after(limit, *m_step, [this] { failed(Fault::Silence); });
    if (m_state == State::AskingPage)
        askPage();
    else if (m_state == State::FindingServer)
        findServer();
    else
        enterServer();
}

void ConnectionFlow::begin()
{
    if (!m_patience.isRunning())
        explainAfter(PATIENCE);
    enter(m_parts.page && !m_parts.page->isKnown() ? State::AskingPage : State::LoggingIn);
}

void ConnectionFlow::askPage()
{
    m_login.hasAskedPage = true;
    m_parts.page->ask(*m_step, [this](bool isKnown) {
        if (!isKnown)
            return askPlayer();
        explainAfter(PATIENCE); // The page's question has kept him busy until now.
        enter(State::LoggingIn);
    });
}

void ConnectionFlow::accountAnswered(AccountLogin::Outcome outcome)
{
    if (outcome == AccountLogin::Outcome::Failed)
        return failed();
    if (outcome == AccountLogin::Outcome::Refused) {
        if (m_parts.page && !m_login.hasAskedPage)
            return enter(State::AskingPage); // The token that the page has given may have ended since.
        return end(Outcome::Refused);
    }
    auto& player = m_parts.link.model.player;
    const auto userId = m_parts.rest.session().user.userId;
    if (player.userId != userId) {
        m_parts.monitor.reset();
        player.begin(m_parts.identity.kind() == AuthenticationType::FACEBOOK ? AccountTypeId::FACEBOOK : AccountTypeId::NOLVAR);
    }
    player.userId = userId;
    player.externalId = m_calls.credentials().identifier;
    m_parts.settings.setPlayer(userId);
    m_tokenRefresh.schedule();
    enter(State::FindingServer);
}

void ConnectionFlow::changeAnswered(AccountLogin::News news)
{
    static constexpr std::string_view Words[]{"OK", "refused", "not known yet"};
    m_log.info("sign-up or new password: {news}", {{"news", Words[int(news)]}});
    if (news == AccountLogin::News::Done)
        m_login.triesAgain = true; // He has an account now: no failure may keep him out of it.
    m_news = news;
    if (!isLoggingIn()) // otherwise the news come when the login ends
        tellNews();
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
    m_parts.monitor.stop();
    AuthRequest request;
    request.session = m_parts.monitor.sessionToContinue();
    if (request.session.empty())
        request.session = m_parts.rest.session().id;
    request.applicationToken = m_parts.rest.session().applicationToken.text;
    m_parts.link.connectionHandler.login(std::move(request), *m_step, [this](const Result<>& result) {
        if (result)
            return letIn();
        m_log.warn("Authentication error: {errorMessage}", {{"errorMessage", result.error()}});
        failed(result.error() == ConnectionHandler::CLOSED ? Fault::Closed : Fault::Answer);
    });
}

void ConnectionFlow::letIn()
{
    enter(State::LoggedIn);
    auto& player = m_parts.link.model.player;
    auto& identity = m_parts.identity;
    if (identity.kind() == AuthenticationType::NOLVAR) {
        identity.firstName = player.firstName;
        identity.lastName = player.lastName;
        player.displayName = player.firstName + " " + player.lastName;
    } else if (identity.kind() == AuthenticationType::FACEBOOK) {
        player.displayName = identity.social.name;
    }
    m_parts.monitor.start();
    m_parts.prompt.close();
    tellNews();
    dispatch(ENDED, Outcome::In);
    if (m_state == State::LoggedIn) // whoever was told has not begun another login, or a log-out
        player.dispatch(AppEvent::PLAYER_RECONNECT); // last of all, so that screens that are built now miss nothing
}

void ConnectionFlow::failed(Fault fault)
{
    if (m_state == State::AskingPage) { // the page can still answer, until the player presses the button
        m_parts.page->noteSilence();
        return openPrompt();
    }
    const bool isServer = m_state == State::Entering;
    ++m_login.failures;
    m_log.warn(fault == Fault::Silence ? "login attempt {number}: the {server} does not answer"
                                       : "login attempt {number} has failed at the {server}",
        {{"number", m_login.failures}, {"server", isServer ? "game server" : "web service"}});
    if (!m_login.triesAgain && (!isServer || fault == Fault::Answer)) // a game server that has not answered is always tried again
        return end(Outcome::Failed);
    if (m_login.failures >= ATTEMPTS)
        return askPlayer();
    enter(State::Pausing);
    int pause = m_login.failures == 1 ? SHORT_PAUSE : LONG_PAUSE;
    if (isServer)
        pause = fault == Fault::Silence ? 0 : SHORT_PAUSE; // Its silence was a pause already.
    // A reconnect() tries the same server again, while a connect() begins anew and may be sent to another.
    if (isServer && m_login.triesAgain)
        m_parts.loop.after(pause, *m_step, [this] { enter(State::Entering); });
    else
        m_parts.loop.after(pause, *m_step, [this] { begin(); });
}

void ConnectionFlow::end(Outcome outcome)
{
    enter(State::Nobody);
    if (m_parts.page) { // a page lets the player choose no other account
        m_parts.page->forget();
        return askPlayer();
    }
    m_parts.prompt.close();
    tellNews();
    dispatch(ENDED, outcome);
}

void ConnectionFlow::tellNews()
{
    if (const auto news = std::exchange(m_news, std::nullopt))
        dispatch(LOGIN_CHANGED, *news);
}

void ConnectionFlow::leaveServer()
{
    m_parts.monitor.stop();
    m_parts.link.connectionHandler.close();
}

void ConnectionFlow::askPlayer(ReconnectPrompt::Reason reason)
{
    enter(State::Asking);
    leaveServer(); // a late answer would show the player's cards behind the prompt
    openPrompt(reason);
}

void ConnectionFlow::openPrompt(ReconnectPrompt::Reason reason)
{
    if (!m_parts.monitor.hasSession()) // nobody has been let in yet, so no link is lost: there was none
        reason = ReconnectPrompt::Reason::Unreachable;
    m_parts.prompt.open(reason, m_lifetime.bind([this] { reconnect(); }));
}

// Tells the player after a while why he waits. The login goes on, and closes the prompt when it succeeds. A page that is asked
// who plays may show questions of its own, which no prompt shall cover.
void ConnectionFlow::explainAfter(int milliseconds)
{
    m_patience.once(milliseconds, [this] {
        if (m_state == State::AskingPage)
            return;
        openPrompt();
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
    askPlayer(loss == HealthMonitor::Loss::Idle ? ReconnectPrompt::Reason::Idle : ReconnectPrompt::Reason::LinkLost);
}
