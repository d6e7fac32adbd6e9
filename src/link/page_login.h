#pragma once
#include "services/browser/js_bridge.h"
#include "services/browser/social_extension.h"
#include "services/identity.h"

// In a page it is the page that says who plays: its social network does, or else the maker's portal, where he has logged in.
// The identity then holds what the page has told, and this device keeps nothing of that.
class PageLogin final {
public:
    PageLogin(JSBridge& bridge, SocialExtension& social, Identity& identity)
        : m_bridge(bridge)
        , m_social(social)
        , m_identity(identity)
    {
    }
    // Asks the page who plays. An earlier answer counts no more.
    void ask(const Lifetime& owner, std::function<void(bool isKnown)> done);
    bool isKnown() const { return m_isKnown; }
    void forget() { m_isKnown = false; }
    void noteSilence() { m_asksPortal = !m_asksPortal; } // No answer has come in time: the next question goes to the other one.

private:
    using Done = std::function<void(bool isKnown)>;
    void askNetwork(const Lifetime& owner, Done done);
    void askPortal(const Lifetime& owner, const Done& done);

    Logger m_log{"PageLogin"};
    JSBridge& m_bridge;
    SocialExtension& m_social;
    Identity& m_identity;
    bool m_isKnown = false; // the page has told who plays
    bool m_asksPortal = false; // if there is one: the social network is silent, as where a browser blocks it
};
