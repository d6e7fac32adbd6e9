#pragma once
#include <SDL.h>

// The code by which the app knows a key: see KeyEvent. 0 for keys it has no name for.
int keyCode(SDL_Keycode key);
// What the key alone would type, with Shift or Caps Lock only for letters; 0 for others.
char32_t keyCharacter(const SDL_Keysym& key);
