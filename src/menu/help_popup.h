#pragma once
#include "kit/band_popup.h"

// The ways to somebody who can help, and the app's version, for which he will ask.
class HelpPopup final : public BandPopup {
public:
    explicit HelpPopup(Resources& resources);

private:
    void build() override;
};
