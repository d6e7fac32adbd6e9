#pragma once
#include "kit/band_popup.h"

// Shows how to reach somebody who can help, and the app's version, for which he will ask.
class HelpPopup final : public BandPopup {
public:
    explicit HelpPopup(Resources& resources);

private:
    void build() override;
};
