#include "shell/screen_form.h"
#include <algorithm>
#include <utility>

ScreenForm chooseForm(Size screen, bool isTablet)
{
    if (screen.height > screen.width)
        std::swap(screen.width, screen.height);
    const FormFactor form = isTablet ? FormFactor::Tablet : FormFactor::Phone;
    const Size least = isTablet ? Size{1024, 768} : Size{960, 640};

    const bool isLarger = screen.width > least.width && screen.height > least.height;
    const bool isSmaller = screen.width < least.width && screen.height < least.height;
    if (!isLarger && (isTablet || !isSmaller))
        return {form, screen, 1};
    // Twice the art is all there is, so that a very large screen shows more instead of larger things.
    const float scale = std::max({isLarger ? 0.5f : 1, least.width / screen.width, least.height / screen.height});
    return {form, {screen.width * scale, screen.height * scale}, isLarger ? 2 : 1};
}
