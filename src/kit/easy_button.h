#pragma once
#include "kit/click_button.h"

// A finger needs more room than a small button has, so a touch counts also if it is a little beside it.
class EasyButton : public ClickButton {
public:
    using ClickButton::ClickButton;

private:
    bool hits(Point own) const final;
};
