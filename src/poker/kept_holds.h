#pragma once
#include "core/loop.h"
#include "core/resources.h"
#include "services/settings.h"
#include <map>

// What the player has chosen in a hand that is not over, for the case that he is interrupted: the cards that he holds, or
// the one that he has picked in a double-up. To write takes longer than a frame may, so it is done when he pauses, leaves the
// table or the app.
class KeptHolds final {
public:
    explicit KeptHolds(Resources& resources);
    ~KeptHolds() { write(); }

    void keepHeld(const std::string& hand, const std::vector<int>& slots) { change(hand, text(slots)); }
    std::optional<std::vector<int>> held(const std::string& hand) const; // none: nothing is known of that hand
    void keepPick(const std::string& hand, int slot);
    int pick(const std::string& hand) const; // 1 to 4; 0: none
    void forget(const std::string& hand) { change(hand, std::nullopt); }

    // Only what can be held, each once, from left to right.
    static std::vector<int> slots(std::vector<int> any);

private:
    static std::string text(const std::vector<int>& slots);
    std::string kept(const std::string& hand, std::string_view fallback) const;
    void change(const std::string& hand, std::optional<std::string> text);
    void write();

    Settings& m_settings;
    Lifetime m_lifetime;
    Timer m_pause;
    int m_delay; // ms in which all cards have turned; a page waits for no disk, but may be loaded again at any moment
    std::map<std::string, std::optional<std::string>> m_changes; // by hand, not yet written; none: nothing is to be known of it
};
