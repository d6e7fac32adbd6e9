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
    using Make = std::unique_ptr<Popup> (*)(Resources&, const Rewards&); // each kind of popup has its own function
    using Ids = std::vector<std::string>;

    // Opens one popup for all these notifications, except those of which such a popup tells already. If none is left, it opens
    // nothing.
    Opened<Popup> open(Make make, const Ids& ids);
    // Opens one popup for these notifications and for those of the popups of this kind that still wait, which it closes.
    void openMerged(Make make, const Ids& ids);
    // The server has closed this notification. A popup that still waits will not tell of it any more. If the player sees a
    // popup that tells of it, nothing changes.
    void close(const std::string& id);
    void closeAllBut(const std::vector<Notification>& listed); // calls close() for all notifications that are not listed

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
