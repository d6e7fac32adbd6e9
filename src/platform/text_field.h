#pragma once
#include "core/geometry.h"
#include <cstdint>
#include <functional>
#include <string>

enum class TextInputKind { Default, Email, Password, Lines }; // Lines: breaks where it reaches the end of the field

// A field of the platform's own, in which the person writes: a page needs one, since phones open their keyboard for nothing
// else, and input methods, the clipboard and password managers know no other. Unseen while it is closed.
class TextField {
public:
    struct Look {
        Rectangle place; // of the text, in window pixels
        float size; // of the font, in window pixels, too
        std::uint32_t colour; // 0xRRGGBB
        bool isCentred = false;
    };
    struct Reports {
        std::function<void(const std::string& text)> written; // all that now stands there; it may be closed meanwhile
        std::function<void(bool)> focused; // the person has gone there, or away, by means of the platform's own
    };
    virtual ~TextField() = default;
    virtual void open(const Look& look) = 0; // or, while it is open, gives it another look
    virtual void close() = 0;
    virtual void setText(const std::string& text) = 0;
};
