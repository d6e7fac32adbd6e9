#pragma once
#include "core/loop.h"
#include "core/resources.h"
#include "services/settings.h"
#include <map>

// Saves what the player has chosen in an unfinished hand, in case he is interrupted: the cards that he holds, or the one that
// he has picked in a double-up. Saving takes longer than a frame may last, so it is done when he pauses, or leaves the table or
// the app. `hand` is the server's id of the hand.
class KeptHolds final {
public:
    explicit KeptHolds(Resources& resources);
    ~KeptHolds() { write(); }

    void keepHeld(const std::string& hand, const std::vector<int>& slots) { change(hand, text(slots)); }
    std::optional<std::vector<int>> held(const std::string& hand) const; // empty: nothing is saved for this hand
    void keepPick(const std::string& hand, int slot); // 0: no card is picked any more
    int pick(const std::string& hand) const; // 1 to 4; 0: none
    void forget(const std::string& hand) { change(hand, std::nullopt); }

    // Returns the valid slots of `any`, each once, from left to right.
    static std::vector<int> validSlots(std::vector<int> any);

private:
    static std::string text(const std::vector<int>& slots);
    std::optional<std::string> kept(const std::string& hand) const; // empty: nothing is saved for this hand
    void change(const std::string& hand, std::optional<std::string> text);
    void write();

    Settings& m_settings;
    Lifetime m_lifetime;
    Timer m_pause;
    // How many ms after a choice it is saved: by then, all cards have turned. A page saves at once, since it needs no disk, and
    // may be reloaded at any moment.
    int m_delay;
    // The changes that are not saved yet, by hand; no text: forget the hand.
    std::map<std::string, std::optional<std::string>> m_changes;
};
