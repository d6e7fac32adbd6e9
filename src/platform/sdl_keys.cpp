#include "platform/sdl_keys.h"
#include "platform/window.h"

int keyCode(const SDL_Keysym& pressed)
{
    if (pressed.scancode == SDL_SCANCODE_GRAVE) // left of 1, whatever it writes
        return KeyCode::BACK_QUOTE;
    const auto key = pressed.sym;
    if ((key >= SDLK_0 && key <= SDLK_9) || key == SDLK_SPACE)
        return key;
    if (key >= SDLK_a && key <= SDLK_z)
        return key - 'a' + 'A';
    if (key >= SDLK_F1 && key <= SDLK_F12)
        return key - SDLK_F1 + 112;
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9)
        return key - SDLK_KP_1 + 97;
    static constexpr struct {
        SDL_Keycode key;
        int code;
    } Others[] = {{SDLK_BACKSPACE, KeyCode::BACKSPACE}, {SDLK_TAB, KeyCode::TAB}, {SDLK_RETURN, KeyCode::ENTER},
        {SDLK_KP_ENTER, KeyCode::PAD_ENTER}, {SDLK_LSHIFT, 16}, {SDLK_RSHIFT, 16}, {SDLK_LCTRL, 17}, {SDLK_RCTRL, 17},
        {SDLK_LALT, 18}, {SDLK_RALT, 18}, {SDLK_ESCAPE, KeyCode::ESCAPE}, {SDLK_PAGEUP, 33}, {SDLK_PAGEDOWN, 34},
        {SDLK_END, KeyCode::END}, {SDLK_HOME, KeyCode::HOME}, {SDLK_LEFT, KeyCode::LEFT}, {SDLK_UP, KeyCode::UP},
        {SDLK_RIGHT, KeyCode::RIGHT}, {SDLK_DOWN, KeyCode::DOWN}, {SDLK_INSERT, 45}, {SDLK_DELETE, KeyCode::DELETE},
        {SDLK_KP_0, 96}, {SDLK_SEMICOLON, 186}, {SDLK_EQUALS, 187}, {SDLK_COMMA, 188}, {SDLK_MINUS, 189}, {SDLK_PERIOD, 190},
        {SDLK_SLASH, 191}, {SDLK_BACKQUOTE, KeyCode::BACK_QUOTE}, {SDLK_LEFTBRACKET, 219}, {SDLK_BACKSLASH, 220},
        {SDLK_RIGHTBRACKET, 221}, {SDLK_QUOTE, 222}};
    for (const auto& other : Others)
        if (other.key == key)
            return other.code;
    // Keys with letters of other scripts count by their places, as in browsers: Ctrl+V has to work on a Greek keyboard, too.
    const int place = pressed.scancode - SDL_SCANCODE_A;
    return place >= 0 && place < 26 ? 'A' + place : 0;
}

char32_t keyCharacter(const SDL_Keysym& key)
{
    if (key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_0)
        return U"1234567890"[key.sym - SDLK_KP_1];
    const bool hasNoCharacter = (key.sym & SDLK_SCANCODE_MASK) != 0; // such as an arrow
    if (hasNoCharacter || key.sym <= 0 || key.sym == SDLK_DELETE)
        return 0;
    const bool capital = ((key.mod & KMOD_SHIFT) != 0) != ((key.mod & KMOD_CAPS) != 0);
    return static_cast<char32_t>(capital && key.sym >= 'a' && key.sym <= 'z' ? key.sym - 'a' + 'A' : key.sym);
}
