#include "poker/kept_holds.h"
#include <algorithm>

namespace {
constexpr std::string_view Picked = "pick"; // before the slot, so that a pick is never taken for a hold
constexpr int Slots = 5;
}

std::vector<int> KeptHolds::slots(std::vector<int> any)
{
    std::erase_if(any, [](int slot) { return slot < 0 || slot >= Slots; });
    std::sort(any.begin(), any.end());
    any.erase(std::unique(any.begin(), any.end()), any.end());
    return any;
}

std::string KeptHolds::text(const std::vector<int>& slots)
{
    std::string text;
    for (const int slot : slots)
        text += (text.empty() ? "" : ",") + std::to_string(slot);
    return text;
}

std::optional<std::vector<int>> KeptHolds::held(const std::string& hand) const
{
    const auto text = m_settings.text(Setting::pokerHeld(hand), std::string(Picked));
    if (text.starts_with(Picked))
        return std::nullopt;
    std::vector<int> held;
    for (const char letter : text)
        if (letter != ',')
            held.push_back(letter - '0');
    return slots(std::move(held));
}

void KeptHolds::keepPick(const std::string& hand, int slot)
{
    m_settings.set(Setting::pokerHeld(hand), slot > 0 ? std::string(Picked) + std::to_string(slot) : "");
}

int KeptHolds::pick(const std::string& hand) const
{
    const auto text = m_settings.text(Setting::pokerHeld(hand));
    const int slot = text.size() == Picked.size() + 1 && text.starts_with(Picked) ? text.back() - '0' : 0;
    return slot > 0 && slot < Slots ? slot : 0;
}
