#pragma once
#include "core/console.h"

// Keeps the developers' consoles by name. The game has only one, called "System". A developer sees one console at a time, other
// players see none.
class Consoles final : public EventDispatcher {
public:
    static constexpr EventType<> CHANGE{"change"}; // the current console says something new, or another one is current

    Console& get(std::string_view name); // made when it is first asked for
    void edit(std::string_view name, ConsoleLevel level, bool hasDefaultCommands);

    void setLevel(ConsoleLevel level); // consoles of this level and above are open to the player
    Console* current() const { return m_current; } // null if no console is open
    bool activate(std::string_view name); // false if no such console is open
    void showNext(); // the next one by name; the first follows the last
    void showPrevious();

private:
    std::vector<Console*> openConsoles(); // sorted by name
    void leaveClosedConsole();
    void move(std::ptrdiff_t steps);
    void show(Console* console);

    Lifetime m_lifetime;
    std::map<std::string, Console, std::less<>> m_all;
    ConsoleLevel m_level = ConsoleLevel::None;
    Console* m_current = nullptr;
};
