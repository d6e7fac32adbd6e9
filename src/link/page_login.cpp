#include "link/page_login.h"
#include "core/app.h"
#include "core/secrets.h"
#include "services/browser/page_functions.h"

void PageLogin::ask(const Lifetime& owner, std::function<void(bool isKnown)> done)
{
    forget();
    const auto answer = [this, done = std::move(done)](bool isKnown) {
        m_isKnown = isKnown;
        if (!isKnown) {
            m_asksPortal = false;
            m_log.warn("the page does not say who plays");
        }
        done(isKnown);
    };
    const bool hasPortal = m_bridge.has(PageCall::PORTAL);
    if (!m_bridge.has(PageCall::SOCIAL) || (hasPortal && m_asksPortal))
        return askPortal(owner, answer);
    askNetwork(owner, [this, &owner, answer, hasPortal](bool isKnown) {
        m_asksPortal = false;
        if (isKnown || !hasPortal)
            answer(isKnown);
        else
            askPortal(owner, answer);
    });
}

void PageLogin::askNetwork(const Lifetime& owner, Done done)
{
    const std::string noId; // the page knows the id of its application
    m_social.logIn(noId, owner.bind([this, &owner, done = std::move(done)](bool success) {
        if (!success)
            return done(false);
        m_social.fetchProfile(owner.bind([this, done](const std::optional<SocialExtension::Profile>& profile) {
            if (profile) {
                m_identity.beginFromPage(AuthenticationType::FACEBOOK);
                m_identity.social = {profile->id, m_social.accessToken(), profile->name, profile->currency};
            }
            done(profile.has_value());
        }));
    }));
}

void PageLogin::askPortal(const Lifetime& owner, const Done& done)
{
    m_bridge.call(PageCall::LOG_IN, owner,
        [this, done](const std::optional<LoginReply>& login, const std::optional<std::string>& /*host*/) {
            const bool isSomebody = login && !login->loginUser.email.empty();
            if (isSomebody) {
                hideFromLog(login->loginToken.encryptedToken);
                m_identity.beginFromPage(AuthenticationType::NOLVAR);
                m_identity.email = login->loginUser.email;
                m_identity.accessToken = login->loginToken.encryptedToken;
            }
            done(isSomebody);
        });
}
