#include "shell/screen_form.h"
#include "kit/page_frame.h"
#include <algorithm>
#include <utility>

ScreenForm chooseForm(Size screen, FormFactor form)
{
    if (form == FormFactor::Web) {
        const auto stage = pageStage(screen);
        const bool isDense = std::min(screen.width / stage.width, screen.height / stage.height) > 1;
        return {form, stage, isDense ? 2 : 1};
    }
    if (screen.height > screen.width)
        std::swap(screen.width, screen.height);
    // The smallest stage on which the whole game has room.
    const Size least = form == FormFactor::Tablet ? Size{1024, 768} : Size{960, 640};
    if (screen.height <= 0) // a page may begin in a frame that nobody sees yet
        screen = least;
    // There is no art larger than twice its size, so a very large screen shows more in place of larger things.
    const float stagePart = std::max({0.5f, least.width / screen.width, least.height / screen.height}); // of the screen's pixels
    return {form, {screen.width * stagePart, screen.height * stagePart}, stagePart < 1 ? 2 : 1};
}

Size pageStage(Size canvas)
{
    constexpr float Height = 830, Widest = 2048;
    // A page may hide the canvas, which has no height then.
    const float width = canvas.height > 0 ? canvas.width * Height / canvas.height : 0;
    return {std::clamp(width, PageFrame::COLUMN, Widest), Height};
}
