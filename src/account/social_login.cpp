#include "account/social_login.h"
#include "core/secrets.h"

SocialLogin::SocialLogin(SocialExtension& extension, Identity& identity, Activation& activation, Loop& loop)
    : m_extension(extension)
    , m_identity(identity)
    , m_return(loop)
{
    constexpr int Patience = 5000; // ms
    activation.on(Activation::STARTED, m_lifetime, [this] {
        if (m_done)
            m_return.once(Patience, [this] { answer(false); });
    });
    activation.on(Activation::STOPPED, m_lifetime, [this] { m_return.stop(); });
}

void SocialLogin::logIn(const std::string& applicationId, std::function<void(bool success)> done)
{
    m_done = std::move(done);
    m_attempt.emplace();
    m_return.stop();
    if (m_extension.isLoggedIn())
        return fetchProfile();
    m_extension.logIn(applicationId, m_attempt->bind([this](bool success) {
        m_return.stop();
        if (success)
            fetchProfile();
        else
            answer(false);
    }));
}

void SocialLogin::fetchProfile()
{
    m_extension.fetchProfile(m_attempt->bind([this](const std::optional<SocialExtension::Profile>& profile) {
        if (profile) {
            m_identity.social = {profile->id, m_extension.accessToken(), profile->name, profile->currency};
            keepSecret(m_identity.social.token);
        }
        answer(profile.has_value());
    }));
}

void SocialLogin::answer(bool success)
{
    m_log.info("login: {success}", {{"success", success}});
    m_return.stop();
    m_attempt.reset();
    if (const auto done = std::exchange(m_done, nullptr))
        done(success);
}

void SocialLogin::logOut()
{
    m_attempt.reset();
    m_return.stop();
    m_done = nullptr;
    m_extension.logOut();
    m_identity.social = {};
}
