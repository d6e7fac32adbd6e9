#include "poker/kept_holds.h"
#include "platform/platform.h"
#include "services/activation.h"
#include <algorithm>

namespace {
constexpr std::string_view PICKED = "pick"; // before the slot, so that a pick is never taken for a hold
constexpr int SLOTS = 5;
}

KeptHolds::KeptHolds(Resources& resources)
    : m_settings(resources.settings)
    , m_pause(resources.platform.loop())
    , m_delay(resources.app.form == FormFactor::Web ? 0 : 1500)
{
    resources.activation.on(Activation::STOPPED, m_lifetime, [this] { write(); });
}

void KeptHolds::change(const std::string& hand, std::optional<std::string> text)
{
    m_changes[hand] = std::move(text);
    m_pause.once(m_delay, [this] { write(); });
}

void KeptHolds::write()
{
    m_pause.stop();
    std::vector<std::pair<SettingKey, std::string>> changed;
    std::vector<std::string> forgotten;
    for (auto& [hand, text] : std::exchange(m_changes, {}))
        if (text)
            changed.emplace_back(Setting::pokerHeld(hand), *text);
        else
            forgotten.push_back(hand);
    if (!changed.empty())
        m_settings.set(changed);
    if (!forgotten.empty())
        m_settings.removeParts(Setting::POKER_HELD, forgotten);
}

std::optional<std::string> KeptHolds::kept(const std::string& hand) const
{
    if (const auto changed = m_changes.find(hand); changed != m_changes.end())
        return changed->second;
    const std::string nothing = "nothing"; // an empty text is a saved one: the player holds no card
    auto text = m_settings.text(Setting::pokerHeld(hand), nothing);
    return text == nothing ? std::nullopt : std::optional(std::move(text));
}

std::vector<int> KeptHolds::validSlots(std::vector<int> any)
{
    std::erase_if(any, [](int slot) { return slot < 0 || slot >= SLOTS; });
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
    const auto text = kept(hand);
    if (!text || text->starts_with(PICKED))
        return std::nullopt;
    std::vector<int> held;
    for (const char letter : *text)
        if (letter != ',')
            held.push_back(letter - '0');
    return validSlots(std::move(held));
}

void KeptHolds::keepPick(const std::string& hand, int slot)
{
    change(hand, slot > 0 ? std::string(PICKED) + std::to_string(slot) : "");
}

int KeptHolds::pick(const std::string& hand) const
{
    const auto text = kept(hand).value_or("");
    const int slot = text.size() == PICKED.size() + 1 && text.starts_with(PICKED) ? text.back() - '0' : 0;
    return slot > 0 && slot < SLOTS ? slot : 0;
}
