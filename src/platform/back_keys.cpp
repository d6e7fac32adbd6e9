#include "platform/back_keys.h"

BackKeys::BackKeys(Window& window)
{
    window.on(BACK, m_lifetime, [this](const BackEvent& event) {
        event.stopped = true;
        goBack();
    });
}

void BackKeys::add(const Lifetime& owner, std::function<void()> goBack)
{
    m_entries.push_back({owner.watch(), std::move(goBack)});
}

void BackKeys::goBack()
{
    std::erase_if(m_entries, [](const Entry& entry) { return entry.owner.expired(); });
    if (m_entries.empty())
        return;
    const auto newest = m_entries.back().goBack; // it may add others, or end itself
    newest();
}
