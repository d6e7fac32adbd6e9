#pragma once
#include "platform/sdl_window.h"

// A window on the screen. Only some drivers keep its picture: those that draw without a graphics chip, where that saves most.
class NativeWindow final : public SdlWindow {
public:
    NativeWindow(Loop& loop, const SdlWindowOptions& options);
    bool keepsPicture() const override { return m_keepsPicture; }

private:
    const bool m_keepsPicture;
};
