#pragma once
#include "core/loop.h"
#include "link/account_login.h"
#include "link/health_monitor.h"
#include "link/page_login.h"
#include "link/reconnect_prompt.h"
#include "link/token_refresh.h"
#include "services/settings.h"
#include <optional>
#include <string>

// Takes the player from his choice of account to the game server, and back to the server whenever the link is lost.
class ConnectionFlow final : public EventDispatcher {
public:
    enum class Outcome {
        In, // the player is logged in, perhaps again after a lost link that he has not noticed
        Refused, // no account opens with his credentials
        Failed // a service has failed; only a login that he has asked for ends like this
    };
    static constexpr EventType<Outcome> ENDED{"loginEnded"};
    // What has become of a sign-up or a new password. If a login has found it out, this comes right before `ENDED`.
    static constexpr EventType<AccountLogin::News> LOGIN_CHANGED{"loginChanged"};

    struct Parts {
        Loop& loop;
        RestClient& rest;
        Identity& identity;
        Settings& settings;
        Activation& activation;
        ClientLink& link;
        HealthMonitor& monitor;
        ReconnectPrompt& prompt;
        LoginCalls::Client client;
        PageLogin* page = nullptr; // null: the player chooses his account in the game
    };
    explicit ConnectionFlow(Parts parts);

    // Logs the player in as he wishes, in place of whatever is under way. The kind is one of AuthenticationType; the rest stands
    // in the identity. In a page it is the page that tells both, and no failure ends the login: the player is asked to try again.
    void connect(std::string_view kind);
    // Logs the player in with a new account. If this device has a guest account, that is the one that gets the e-mail and
    // password, so the player keeps all that he has won.
    void signUp(NewPlayer player);
    void changePassword(const std::string& current, const std::string& wanted); // of who plays
    // Logs the player into the identity's account again, until he is in or refused. When a service fails, this tries again, and
    // after some failures asks him to.
    void reconnect();
    // Ends whatever is under way. Nobody plays any more.
    void logOut();
    bool isLoggedOut() const { return m_state == State::Nobody; }

private:
    enum class State {
        Nobody,
        LoggedIn,
        Asking, // the player shall press the prompt's button
        // In all states below, a login is under way: see isLoggingIn().
        Pausing, // before the next attempt, or while the app is in the background
        // The steps of a login. Each waits for one answer.
        AskingPage, // who plays
        LoggingIn, // over REST, which gives a token
        FindingServer,
        Entering // the game server
    };
    bool isLoggingIn() const { return m_state > State::Asking; }
    void enter(State state);
    void takeStep(); // asks for what the login needs in this state
    void askPage();
    void accountAnswered(AccountLogin::Outcome outcome);
    void changeAnswered(AccountLogin::News news);
    void findServer();
    void enterServer();
    void letIn();

    void begin();
    enum class Fault {
        Answer, // somebody has said that it failed
        Closed, // the game server has ended the link instead of an answer
        Silence // the time is up
    };
    void failed(Fault fault = Fault::Answer);
    void end(Outcome outcome);
    void tellNews();
    void leaveServer();
    void askPlayer(ReconnectPrompt::Reason reason = ReconnectPrompt::Reason::LinkLost);
    void openPrompt(ReconnectPrompt::Reason reason = ReconnectPrompt::Reason::LinkLost);
    void explainAfter(int milliseconds);
    void lost(HealthMonitor::Loss loss);

    // From the wish to log in, or from a lost link, to the end, however many attempts that takes.
    struct Login {
        bool triesAgain = false; // after a failure, which otherwise ends the login
        bool hasAskedPage = false;
        int failures = 0;
    };

    Logger m_log{"ConnectionFlow"};
    Lifetime m_lifetime;
    Parts m_parts;
    LoginCalls m_calls;
    AccountLogin m_account;
    TokenRefresh m_tokenRefresh;
    State m_state = State::Nobody;
    std::optional<Lifetime> m_step; // ends with each state, so that neither an answer nor a time limit comes too late
    Login m_login;
    Timer m_patience; // until the player is told why he waits
    std::optional<AccountLogin::News> m_news; // until the player hears them
};
