#include "link/account_login.h"

// Begins a call to the services: this ends the last call and starts the time limit. The returned function takes the answer and
// gives it to `done`. If no answer comes in time, `done` gets a failure.
template <class Reply> AccountLogin::Done<Reply> AccountLogin::beginCall(Done<Reply> done)
{
    constexpr int TimeLimit = 30'000; // ms
    m_call.emplace();
    m_timer.once(TimeLimit, [this, done] {
        m_call.reset();
        m_log.warn("the account service does not answer");
        done(Failure{"no answer in time"});
    });
    return [this, done = std::move(done)](const Result<Reply>& reply) {
        m_timer.stop();
        done(reply);
    };
}

void AccountLogin::stop()
{
    m_call.reset();
    m_timer.stop();
}

void AccountLogin::begin()
{
    const bool isGuest = m_identity.kind() == AuthenticationType::GUEST;
    if (m_identity.isNew())
        signUp();
    else if (isGuest && m_identity.userId() == Identity::UNKNOWN && !m_identity.hasGuestAccount())
        makeGuest();
    else
        logIn(Account::Old);
}

void AccountLogin::signUp()
{
    change([this] {
        if (m_identity.isNew()) // nobody knows whether he has an account now
            return m_done(Outcome::Failed);
        if (!m_identity.email.empty()) // he has one
            return logIn(Account::New);
        m_identity.forget(); // his sign-up was refused
        m_done(Outcome::Refused);
    });
}

// If the services refuse to make the account, it may exist already: the settings or an earlier answer were lost.
void AccountLogin::makeGuest()
{
    const auto id = m_identity.deviceId();
    const auto answered = beginCall<Success>([this](const Result<>& result) {
        m_log.info("new guest account, success: {success}", {{"success", result.has_value()}});
        logIn(Account::New);
    });
    m_calls.makeAccount({.email = id, .password = id}, *m_call, answered);
}

void AccountLogin::logIn(Account account)
{
    const auto answered = beginCall<LoginReply>([this, account](const Result<LoginReply>& login) {
        if (login.isRefused())
            return refused(account);
        if (!login)
            return m_done(Outcome::Failed);
        if (m_identity.kind() == AuthenticationType::GUEST && isOther(*login)) {
            m_identity.loseGuest(); // He has signed up in another window, where there is another guest now.
            return m_done(Outcome::Refused);
        }
        enter(*login);
        change([this] { m_done(Outcome::In); });
    });
    m_calls.logIn(m_calls.credentials(), *m_call, answered);
}

bool AccountLogin::isOther(const LoginReply& login) const
{
    return m_identity.userId() != Identity::UNKNOWN && m_identity.userId() != login.loginUser.userId;
}

void AccountLogin::enter(const LoginReply& login)
{
    m_rest.begin(login);
    m_identity.setUserId(login.loginUser.userId);
}

void AccountLogin::refused(Account account)
{
    const auto change = m_identity.change();
    if (m_identity.catchUpWithOtherWindows()) { // He has signed up or changed his password in another window.
        if (change && !m_identity.change()) { // What he wanted in this one has come too late.
            const bool isSignUp = change->current.empty();
            m_tell(isSignUp || change->wanted.password == m_identity.password() ? News::Done : News::Refused);
        }
        return logIn(account);
    }
    if (m_identity.change() && m_identity.change()->sent)
        return tryNewLogin([this, account](const Result<LoginReply>& login) {
            if (login)
                return changeMade([this] { m_done(Outcome::In); });
            if (!login.isRefused())
                return m_done(Outcome::Failed);
            m_identity.dropChange();
            refused(account); // once more, now without the change
        });
    if (account == Account::New)
        return m_done(Outcome::Failed); // The refusal proves nothing.
    if (m_identity.kind() == AuthenticationType::GUEST)
        m_identity.loseGuest();
    m_done(Outcome::Refused);
}

void AccountLogin::change(std::function<void()> done)
{
    if (!m_identity.change())
        return done();
    if (!m_identity.change()->sent)
        return send(std::move(done));
    tryNewLogin([this, done = std::move(done)](const Result<LoginReply>& login) {
        if (login)
            changeMade(done);
        else if (login.isRefused())
            send(done);
        else
            tell(News::Unknown, done);
    });
}

void AccountLogin::send(std::function<void()> done)
{
    m_identity.setSent();
    const auto answered = beginCall<Success>([this, done = std::move(done)](const Result<>& result) {
        if (result)
            return changeMade(done);
        tryNewLogin([this, done, isRefused = result.isRefused()](const Result<LoginReply>& login) {
            if (login)
                return changeMade(done);
            if (!isRefused || !login.isRefused())
                return tell(News::Unknown, done);
            m_identity.dropChange();
            tell(News::Refused, done);
        });
    });
    m_calls.change(*m_identity.change(), *m_call, answered);
}

// Tries to log in with what was sent.
void AccountLogin::tryNewLogin(Done<LoginReply> done)
{
    const auto& sent = *m_identity.change()->sent;
    const auto request = LoginCalls::credentials(sent.email, sent.password);
    const auto answered = beginCall<LoginReply>([this, done = std::move(done)](const Result<LoginReply>& login) {
        if (login && isOther(*login))
            return done(Failure{.reason = "it opens somebody else's account", .isRefusal = true});
        if (login)
            enter(*login);
        done(login);
    });
    m_calls.logIn(request, *m_call, answered);
}

void AccountLogin::changeMade(const std::function<void()>& done)
{
    const bool wasNew = m_identity.isNew();
    m_identity.applySent();
    if (!m_identity.change())
        return tell(News::Done, done);
    // The player has typed another password since. A new account needs its first login before its password can be changed.
    if (wasNew)
        done();
    else
        send(done);
}

void AccountLogin::tell(News news, const std::function<void()>& done)
{
    m_tell(news);
    done();
}
