#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "services/activation.h"
#include "services/browser/social_extension.h"
#include "services/identity.h"

// Logs the player in through the social network and tells the identity who he is there.
class SocialLogin final {
public:
    SocialLogin(SocialExtension& extension, Identity& identity, Activation& activation, Loop& loop);
    bool isSupported() const { return m_extension.isSupported(); }
    bool isLoggedIn() const { return m_extension.isLoggedIn(); } // perhaps since an earlier run
    // A later login takes the place of one that is still open, whose callback is dropped.
    void logIn(const std::string& applicationId, std::function<void(bool success)> done);
    void logOut();

private:
    struct Attempt {
        std::function<void(bool success)> done;
        Lifetime lifetime; // so that no answer comes too late
        std::optional<Lifetime> patience; // limits the time for an answer once the player has come back to the app
    };
    void fetchProfile();
    void answer(bool success);

    Logger m_log{"FacebookManager"};
    Lifetime m_lifetime;
    SocialExtension& m_extension;
    Identity& m_identity;
    std::optional<Attempt> m_attempt;
};
