#pragma once
#include "kit/popup.h"

// The first picture, which stays in a page until the player is in, and says what goes on.
class ConnectingSplash final : public Popup {
public:
    explicit ConnectingSplash(Resources& resources)
        : Popup(resources)
    {
    }

private:
    void build() override;
};
