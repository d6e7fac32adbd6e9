#include "account/social_login.h"
#include "core/secrets.h"

SocialLogin::SocialLogin(SocialExtension& extension, Identity& identity, Activation& activation, Loop& loop)
    : m_extension(extension)
    , m_identity(identity)
{
    constexpr int Patience = 5000; // ms
    activation.on(Activation::STARTED, m_lifetime, [this, &loop] {
        if (m_attempt)
            loop.after(Patience, m_attempt->patience.emplace(), [this] { answer(false); });
    });
    activation.on(Activation::STOPPED, m_lifetime, [this] {
        if (m_attempt)
            m_attempt->patience.reset();
    });
}

void SocialLogin::logIn(const std::string& applicationId, std::function<void(bool success)> done)
{
    m_log.debug("login");
    m_attempt.emplace().done = std::move(done);
    if (m_extension.isLoggedIn())
        return fetchProfile();
    m_extension.logIn(applicationId, m_attempt->lifetime.bind([this](bool success) {
        m_attempt->patience.reset();
        if (success)
            fetchProfile();
        else
            answer(false);
    }));
}

void SocialLogin::fetchProfile()
{
    m_extension.fetchProfile(m_attempt->lifetime.bind([this](const std::optional<SocialExtension::Profile>& profile) {
        if (profile) {
            m_identity.social = {profile->id, m_extension.accessToken(), profile->name, profile->currency};
            hideFromLog(m_identity.social.token);
        }
        answer(profile.has_value());
    }));
}

void SocialLogin::answer(bool success)
{
    m_log.info("onFacebookLogin callback. success:{success}", {{"success", success}});
    const auto done = std::move(m_attempt->done);
    m_attempt.reset();
    done(success);
}

void SocialLogin::logOut()
{
    m_attempt.reset();
    m_extension.logOut();
    m_identity.social = {};
}
