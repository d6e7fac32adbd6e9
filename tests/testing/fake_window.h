#pragma once
#include "platform/window.h"

struct FakeWindow : Window {
    Size size() const override { return {960, 640}; }
    bool isTablet() const override { return true; }
    void showKeyboard(TextInputKind, Rectangle) override { }
    void hideKeyboard() override { }
    void setHandCursor(bool) override { }
    void loseContext() override { }
};
