#pragma once
#include "platform/device_font.h"
#include <memory>

// The desktop's sans-serif font. The desktop's settings tell which fonts stand in for characters that this font lacks.
class NativeFont final : public DeviceFont {
public:
    NativeFont();
    ~NativeFont() override;
    float width(std::string_view word, bool bold) override;
    Picture write(std::string_view word, bool bold, float size) override;

private:
    struct Layout;
    Layout& lay(std::string_view word, bool bold, float size);
    std::unique_ptr<Layout> m_layout; // made when it is first needed, which is seldom
};
