#include "shell/screen_form.h"
#include <algorithm>
#include <utility>

ScreenForm chooseForm(Size screen, bool isTablet)
{
    if (screen.height > screen.width)
        std::swap(screen.width, screen.height);
    const Size least = isTablet ? Size{1024, 768} : Size{960, 640}; // what the screens' contents need
    // Twice the art is all there is, so that a very large screen shows more instead of larger things.
    const float scale = std::max({0.5f, least.width / screen.width, least.height / screen.height});
    return {isTablet ? FormFactor::Tablet : FormFactor::Phone, {screen.width * scale, screen.height * scale}, scale < 1 ? 2 : 1};
}
