#include "core/consoles.h"
#include "core/text.h"
#include <algorithm>

Console& Consoles::get(std::string_view name)
{
    if (const auto known = m_all.find(name); known != m_all.end())
        return known->second;
    auto& console = m_all.try_emplace(std::string(name), std::string(name)).first->second;
    console.on(Console::CHANGE, m_lifetime, [this, &console] {
        if (&console == m_current)
            dispatch(CHANGE);
    });
    console.on(Console::COPY, m_lifetime, [this](const std::string& text) { dispatch(Console::COPY, text); });
    leaveClosedConsole();
    return console;
}

void Consoles::edit(std::string_view name, ConsoleLevel level, bool hasDefaultCommands)
{
    auto& console = get(name);
    console.level = level;
    console.setDefaultCommands(hasDefaultCommands);
    leaveClosedConsole();
}

void Consoles::setLevel(ConsoleLevel level)
{
    m_level = level;
    leaveClosedConsole();
}

bool Consoles::activate(std::string_view name)
{
    for (auto* console : openConsoles())
        if (console->name() == name) {
            show(console);
            return true;
        }
    return false;
}

void Consoles::showNext()
{
    move(1);
}

void Consoles::showPrevious()
{
    move(-1);
}

std::vector<Console*> Consoles::openConsoles()
{
    std::vector<Console*> consoles;
    for (auto& [name, console] : m_all)
        if (console.level >= m_level && m_level != ConsoleLevel::None)
            consoles.push_back(&console);
    std::stable_sort(consoles.begin(), consoles.end(),
        [](const Console* a, const Console* b) { return lowerCase(a->name()) < lowerCase(b->name()); });
    return consoles;
}

// Changes to an open console when the current one is not open to this player.
void Consoles::leaveClosedConsole()
{
    const auto all = openConsoles();
    if (std::find(all.begin(), all.end(), m_current) == all.end())
        show(all.empty() ? nullptr : all.front());
}

void Consoles::move(std::ptrdiff_t steps)
{
    const auto all = openConsoles();
    const auto place = std::find(all.begin(), all.end(), m_current) - all.begin();
    if (!all.empty())
        show(all[std::size_t((place + steps + std::ssize(all)) % std::ssize(all))]);
}

void Consoles::show(Console* console)
{
    if (std::exchange(m_current, console) != console)
        dispatch(CHANGE);
}
