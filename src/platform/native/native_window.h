#pragma once
#include "platform/sdl_window.h"

// A window on the screen. Only a driver that draws without a graphics chip is asked to keep the picture, since it gains most.
class NativeWindow final : public SdlWindow {
public:
    NativeWindow(Loop& loop, const SdlWindowOptions& options);
    bool keepsPicture() const override { return m_keepsPicture; }

private:
    const bool m_keepsPicture;
};
