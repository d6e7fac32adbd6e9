#include "link/password_update.h"

void PasswordUpdate::send(const std::string& current, const std::string& wanted, Done done)
{
    m_request.emplace();
    const auto earlier = m_identity.wantedPassword.get(); // which has had no answer either
    m_identity.wantedPassword.set(wanted);
    const auto succeed = [this, wanted, done] {
        m_identity.refresh();
        if (m_identity.wantedPassword.get() == wanted) // else another window has changed it once more
            m_identity.takeWantedPassword();
        done(Outcome::Done);
    };
    const PasswordChange change{m_rest.session().user.userId, current, wanted};
    m_rest.update(change, *m_request, [=, this](const Result<>& result) {
        if (result)
            return succeed();
        if (result.isRefused())
            m_identity.wantedPassword.set(earlier);
        if (result.isRefused() && earlier.empty())
            return done(Outcome::Refused);
        // It may have happened all the same.
        m_calls.logIn(LoginCalls::credentials(m_identity.email, wanted), *m_request,
            [=, isRefused = result.isRefused()](const Result<LoginReply>& login) {
                if (login)
                    return succeed();
                done(isRefused && login.isRefused() ? Outcome::Refused : Outcome::Unknown);
            });
    });
}
