#include "shelf/social/desktop_social.h"
#include "core/secrets.h"

namespace {
constexpr auto PUBLISH = "publish_actions";

struct CurrencyReply {
    struct Currency {
        std::string code;
        template <class C = Currency> static constexpr auto fields() { return std::tuple{field("user_currency", &C::code)}; }
    };
    Currency currency;
    template <class C = CurrencyReply> static constexpr auto fields() { return std::tuple{field("currency", &C::currency)}; }
};
}

void DesktopSocial::logIn(const std::string& applicationId, std::function<void(bool success)> done)
{
    if (m_session)
        return m_loop.nextFrame(m_lifetime, [done = std::move(done)] { done(true); });
    m_wantsSession = true;
    m_library.start(applicationId, m_lifetime.bind([this, done = std::move(done)](const Result<Session>& session) {
        if (session && !session->userId.empty())
            return enter(session, done);
        m_library.logIn({"email", PUBLISH}, m_lifetime.bind([this, done](const Result<Session>& fresh) { enter(fresh, done); }));
    }));
}

void DesktopSocial::enter(const Result<Session>& session, std::function<void(bool success)> done)
{
    if (session)
        hideFromLog(session->accessToken);
    if (!session || session->userId.empty() || !m_wantsSession) { // only the first of these has an error to log
        m_log.debug("no session: {reason}", {{"reason", session.error()}});
        return done(false);
    }
    m_session = *session;
    m_currency.clear();
    m_library.ask("/me?fields=currency", m_lifetime.bind([this, done = std::move(done)](const Result<const Json*>& answer) {
        CurrencyReply reply;
        if (answer)
            readJson(**answer, reply);
        m_currency = reply.currency.code;
        m_log.debug("Currency is set to: {currency}", {{"currency", m_currency}});
        done(isLoggedIn()); // the player may have logged out meanwhile
    }));
}

void DesktopSocial::fetchProfile(std::function<void(std::optional<Profile>)> done)
{
    m_loop.nextFrame(m_lifetime, [this, done = std::move(done)] {
        done(m_session ? std::optional(Profile{m_session->userId, m_session->name, m_currency}) : std::nullopt);
    });
}

void DesktopSocial::logOut()
{
    m_wantsSession = false;
    if (m_session)
        m_library.logOut();
    m_session.reset();
}

void DesktopSocial::checkForPublishPermission(const Lifetime& owner, Done done)
{
    m_library.ask("/me/permissions", owner.bind([done = std::move(done)](const Result<const Json*>& answer) {
        std::optional<bool> isGiven; // only the first entry counts: it names each permission that the player has given
        if (answer)
            jsonFields::forEach(
                **answer, [&](const Json& entry) { isGiven = isGiven.value_or(jsonFields::find(entry, PUBLISH) != nullptr); });
        done(isGiven.value_or(false));
    }));
}

void DesktopSocial::postToFeed(const FeedPost&)
{
    m_log.warn("postToFeed is not currently supported via Facebook desktop");
}

void DesktopSocial::uploadImage(const std::string&, const Bytes&, const Lifetime& owner, Done done)
{
    m_log.warn("uploadImage is not currently supported via Facebook desktop");
    m_loop.nextFrame(owner, [done = std::move(done)] { done(false); });
}
