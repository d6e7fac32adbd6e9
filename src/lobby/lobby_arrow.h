#pragma once
#include "kit/easy_button.h"

// An arrow that moves the lobby's games by one column. It points to the right; its owner mirrors it for the other way.
class LobbyArrow final : public EasyButton {
public:
    explicit LobbyArrow(Resources& resources)
        : EasyButton(resources, AppSound::ICON_SNAP)
    {
    }
    void setShown(bool shown); // the arrow glows each time it comes back, so that the player sees it

private:
    void build() override;

    Image* m_glow = nullptr;
    std::optional<Lifetime> m_pulse; // exists while the arrow glows
};
