#pragma once
#include "kit/notice.h"

// The player may unlock a slot game of his choice, in the edition's slots app.
class SlotsUnlockPopup final : public Notice {
public:
    explicit SlotsUnlockPopup(Resources& resources);

private:
    void build() override;
};
