#pragma once
#include <SDL.h>

// Returns the number that browsers give to this key (see KeyCode), or 0 if the app does not need it.
int keyCode(const SDL_Keysym& pressed);
// Returns what the key alone would type, or 0 if it types nothing. Shift and Caps Lock count only for letters.
char32_t keyCharacter(const SDL_Keysym& key);
