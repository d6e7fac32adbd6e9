#include "services/browser/facebook_js.h"
#include "core/secrets.h"
#include "services/browser/page_functions.h"

void FacebookJS::login(const Lifetime& owner, std::function<void(bool success)> done)
{
    m_bridge.call(PageCall::GET_DOMAIN, owner, [this, &owner, done = std::move(done)](const std::optional<std::string>& host) {
        if (host && m_config.trustsPage(*host))
            return fetchSession(owner, done);
        m_log.warn("the page of {host} may not tell who plays", {{"host", host.value_or("nobody")}});
        done(false);
    });
}

void FacebookJS::fetchSession(const Lifetime& owner, std::function<void(bool success)> done)
{
    m_bridge.call(PageCall::GET_AUTH_RESPONSE, owner, [this, &owner, done](const std::optional<FacebookAuthResponse>& session) {
        if (!session)
            return done(false);
        hideFromLog(session->accessToken);
        hideFromLog(session->signedRequest);
        m_bridge.call(PageCall::GET_USER_PROFILE, owner, [this, session, done](const std::optional<FacebookUser>& user) {
            const bool isSomebody = user && !user->id.empty();
            if (isSomebody) {
                m_me = user;
                m_authResponse = session;
            }
            done(isSomebody);
        });
    });
}
