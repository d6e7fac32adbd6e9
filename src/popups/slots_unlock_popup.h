#pragma once
#include "kit/notice.h"

// Tells the player that he may unlock a slot game of his choice, in the slots app of this edition.
class SlotsUnlockPopup final : public Notice {
public:
    explicit SlotsUnlockPopup(Resources& resources);

private:
    void build() override;
};
