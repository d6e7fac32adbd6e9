#pragma once
#include "kit/popup.h"

// In a page, keeps the first picture until the player is logged in, and says that the game connects.
class ConnectingSplash final : public Popup {
public:
    explicit ConnectingSplash(Resources& resources)
        : Popup(resources)
    {
    }

private:
    void build() override;
};
