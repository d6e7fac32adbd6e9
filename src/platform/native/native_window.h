#pragma once
#include "platform/sdl_window.h"

// On the screen only some drivers keep the picture: those that draw without a graphics chip, and there it saves most.
class NativeWindow final : public SdlWindow {
public:
    NativeWindow(Loop& loop, const SdlWindowOptions& options);
    bool keepsPicture() const override { return m_keepsPicture; }

private:
    const bool m_keepsPicture;
};
