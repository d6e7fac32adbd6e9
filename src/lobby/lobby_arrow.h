#pragma once
#include "kit/click_button.h"

// Turns the lobby's pages. Points to the right; for the other way its owner mirrors it.
class LobbyArrow final : public ClickButton {
public:
    explicit LobbyArrow(Resources& resources)
        : ClickButton(resources, AppSound::ICON_SNAP)
    {
    }
    void setShown(bool shown); // each time it comes back, it glows to be seen

private:
    void build() override;

    Image* m_glow = nullptr;
    std::optional<Lifetime> m_pulse;
};
