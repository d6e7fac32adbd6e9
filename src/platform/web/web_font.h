#pragma once
#include "platform/device_font.h"

// The browser's sans-serif font.
class WebFont final : public DeviceFont {
public:
    float width(std::string_view word, bool bold) override;
    Picture write(std::string_view word, bool bold, float size) override;
};
