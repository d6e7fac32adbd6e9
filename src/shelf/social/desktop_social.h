#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "platform/files.h"
#include "services/browser/social_extension.h"
#include "services/rest/json_fields.h"

// The social network's own library for desktops. It answers each call once, between frames.
class DesktopSocialLibrary {
public:
    struct Session {
        std::string userId, accessToken, name, locale;
    };
    using SessionAnswer = std::function<void(Result<Session>)>; // a failure means that there is no session

    virtual ~DesktopSocialLibrary() = default;
    virtual void setKeepsSession(bool keeps) = 0; // whether the library itself stores the session for the next start
    virtual void start(const std::string& applicationId, SessionAnswer done) = 0;
    virtual void logIn(const std::vector<std::string>& permissions, SessionAnswer done) = 0;
    virtual void logOut() = 0;
    // What the network knows under this path.
    virtual void ask(const std::string& path, std::function<void(Result<const Json*>)> done) = 0;
};

class DesktopSocial final : public SocialExtension {
public:
    DesktopSocial(DesktopSocialLibrary& library, Loop& loop)
        : m_library(library)
        , m_loop(loop)
    {
        library.setKeepsSession(false);
    }
    bool isSupported() const override { return true; }
    bool isLoggedIn() const override { return m_session.has_value(); }
    std::string accessToken() const override { return m_session ? m_session->accessToken : ""; }
    std::string locale() const { return m_session ? m_session->locale : ""; }
    void logIn(const std::string& applicationId, std::function<void(bool success)> done) override;
    void fetchProfile(std::function<void(std::optional<Profile>)> done) override;
    void logOut() override;

    void checkForPublishPermission(const Lifetime& owner, Done done) override;
    // The library can do neither of these: they fail, and the log says so.
    void postToFeed(const FeedPost& post) override;
    void uploadImage(const std::string& message, const Bytes& png, const Lifetime& owner, Done done) override;

private:
    using Session = DesktopSocialLibrary::Session;
    void enter(const Result<Session>& session, std::function<void(bool success)> done);

    Logger m_log{"FacebookManager", "Desktop"};
    Lifetime m_lifetime;
    DesktopSocialLibrary& m_library;
    Loop& m_loop;
    bool m_wantsSession = false; // a session that comes after logOut() is not kept
    std::optional<Session> m_session;
    std::string m_currency; // empty: unknown
};
