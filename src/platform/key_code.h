#pragma once

// KeyEvent::code of keys that are not letters or digits.
namespace KeyCode {
inline constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, SPACE = 32, END = 35, HOME = 36, LEFT = 37, UP = 38, RIGHT = 39,
                     DOWN = 40, ERASE = 46, PAD_ENTER = 108, BACK_QUOTE = 192;
}
