#pragma once
#include "kit/fullscreen_popup.h"

// The help of the game in a page: the fan page takes questions, and support answers e-mails.
class PageHelp final : public FullscreenPopup {
public:
    explicit PageHelp(Resources& resources);

private:
    void build() override;
    void addFanPage(float top, float height);
};
