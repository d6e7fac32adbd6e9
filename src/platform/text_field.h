#pragma once
#include "core/geometry.h"
#include <cstdint>
#include <functional>
#include <string>

enum class TextInputKind { Default, Email, Password, Lines }; // Lines wraps the text at the end of the field

// A text field of the platform itself, in which the person writes. A page needs it, since phones open their keyboard only for
// such a field, and input methods, the clipboard and password managers know no other. It cannot be seen while it is closed.
class TextField {
public:
    struct Look {
        Rectangle place; // of the text, in window pixels
        float size; // of the font, in window pixels, too
        std::uint32_t colour; // 0xRRGGBB
        bool isCentred = false;
    };
    struct Reports {
        std::function<void(const std::string& text)> written; // gets the whole text, perhaps only after close()
        std::function<void(bool)> focused; // the platform, not the game, has led the person into the field or out of it
    };
    virtual ~TextField() = default;
    virtual void open(const Look& look) = 0; // opens the field, or changes the look of an open one
    virtual void close() = 0;
    virtual void setText(const std::string& text) = 0;
};
