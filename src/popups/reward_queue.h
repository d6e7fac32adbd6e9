#pragma once
#include "core/resources.h"
#include "kit/opened.h"
#include "kit/popup.h"
#include "messages/engine/notification.h"

// The popups that tell of rewards. Each reward waits at the server until the player has seen its popup, so a login lists it
// again, and another device may take it meanwhile.
class RewardQueue final {
public:
    explicit RewardQueue(Resources& resources)
        : m_resources(resources)
    {
    }
    using Rewards = std::vector<const Notification*>;
    using Make = std::unique_ptr<Popup> (*)(Resources&, const Rewards&);
    using Ids = std::vector<std::string>;

    // One popup for all these notifications; leaves out those that such a popup tells of already. None is left: gives none.
    Opened<Popup> open(Make make, Ids ids);
    // Also for those whose popup of this kind still waits, which goes.
    void openMerged(Make make, Ids ids);
    // It has closed at the server. A popup that waits no longer tells of it, unless the player has one before him which does.
    void close(const std::string& id);
    void closeAllBut(const std::vector<Notification>& listed);

private:
    struct Entry {
        Make make;
        Ids ids;
        Opened<Popup> popup;

        bool tellsOf(const std::string& id) const;
        bool waits() const { return popup && !popup->stage(); }
    };
    void forgetClosed();

    Resources& m_resources;
    std::vector<Entry> m_entries;
};
