#pragma once
#include "kit/fullscreen_popup.h"

// The help of the game in a page. It leads to the fan page, which takes questions, and to the e-mail address of the support.
class PageHelp final : public FullscreenPopup {
public:
    explicit PageHelp(Resources& resources);

private:
    void build() override;
    void addFanPage(float top, float height);
};
