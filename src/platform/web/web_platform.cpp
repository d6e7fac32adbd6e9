#include "platform/web/web_platform.h"
#include "core/log.h"
#include "core/uncaught.h"
#include <emscripten.h>
#include <emscripten/html5.h>
#include <stdexcept>

extern "C" int web_is_hidden();
extern "C" void web_mark(const char* moment);

namespace {
SdlWindowOptions windowOptions(const LaunchOptions& options)
{
    SDL_SetHint(SDL_HINT_EMSCRIPTEN_KEYBOARD_ELEMENT, "#canvas"); // the page's own fields keep their keys
    if (SDL_Init(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(SDL_GetError());
    return {options.title, 960, 640, launchParameter(options.arguments, "tablet").has_value(),
        SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI};
}
}

WebPlatform::WebPlatform(const LaunchOptions& options)
    : m_window(m_loop, windowOptions(options))
    , m_device(m_files, options.arguments)
{
    m_loop.setWake([this] { wake(); });
    const auto input = [](void* self, SDL_Event* event) {
        if (event->type != SDL_POLLSENTINEL) // SDL makes this event itself when it looks for others
            static_cast<WebPlatform*>(self)->askForFrame();
        return 0;
    };
    SDL_AddEventWatch(input, this);
    // Fingers, the wheel and a lost graphics context do not come through SDL: see WebWindow.
    m_window.on(POINTER, m_lifetime, [this] { askForFrame(); });
    m_window.on(WHEEL, m_lifetime, [this] { askForFrame(); });
    m_window.on(CONTEXT_RESTORED, m_lifetime, [this] { askForFrame(); });
    // Browsers open new windows and full screen only during the event of a click, so it must be handled before the next
    // frame.
    const auto handleNow = [](int, const EmscriptenMouseEvent*, void* self) -> EM_BOOL {
        static_cast<WebPlatform*>(self)->handleInput();
        return false;
    };
    emscripten_set_mouseup_callback(EMSCRIPTEN_EVENT_TARGET_DOCUMENT, this, false, handleNow);
    // The way to the canvas's edge comes before the way outside, which does not come through SDL.
    emscripten_set_mouseleave_callback("#canvas", this, false, handleNow);
    if (m_device.launchParameter("hosted"))
        m_hostPage.emplace(m_loop);
}

bool WebPlatform::run(Frames& frames)
{
    m_frames = &frames;
    askForFrame();
    return false;
}

// Handles at once what has arrived: the next frame may come late on a large screen without a fast graphics card.
void WebPlatform::wake()
{
    askForFrame();
    if (std::exchange(m_turnAsked, true))
        return;
    const auto turn = [](void* self) {
        auto& platform = *static_cast<WebPlatform*>(self);
        platform.m_turnAsked = false;
        // The game must hear that the page was hidden before it hears that its connections have ended. Otherwise a dialog about a
        // lost connection would cover the game.
        platform.handleInput();
        if (platform.m_frames)
            platform.m_loop.turn();
    };
    emscripten_set_timeout(turn, 0, this);
}

void WebPlatform::askForFrame()
{
    // A page that nobody sees gets no frames, but what arrives must still be handled.
    constexpr std::int64_t AboutOneFrame = 16; // milliseconds
    if (web_is_hidden())
        return sleep(AboutOneFrame);
    if (std::exchange(m_frameAsked, true))
        return;
    const auto call = [](double, void* self) -> EM_BOOL {
        auto& platform = *static_cast<WebPlatform*>(self);
        platform.m_frameAsked = false;
        platform.frame();
        return false;
    };
    emscripten_request_animation_frame(call, this);
}

void WebPlatform::sleep(std::int64_t milliseconds)
{
    if (m_alarm != 0)
        emscripten_clear_timeout(m_alarm);
    const auto ring = [](void* self) {
        auto& platform = *static_cast<WebPlatform*>(self);
        platform.m_alarm = 0;
        platform.frame();
    };
    constexpr std::int64_t Hour = 3'600'000; // the longest sleep; whoever brings work asks for a frame
    m_alarm = emscripten_set_timeout(ring, static_cast<double>(std::min(milliseconds, Hour)), this);
}

void WebPlatform::handleInput()
{
    SDL_Event event;
    while (m_frames && SDL_PollEvent(&event))
        runGuarded([&] { m_window.handle(event); });
}

void WebPlatform::frame()
{
    if (!m_frames)
        return;
    handleInput();
    if (m_step.run(*m_frames) && !std::exchange(m_hasShownFirst, true))
        web_mark("first frame");
    if (m_frames->isMoving())
        askForFrame();
    else if (const auto rest = m_loop.untilNext())
        sleep(*rest);
}

std::unique_ptr<Platform> makePlatform(LaunchOptions options)
{
    options.title.clear(); // the page has its own
    try {
        return std::make_unique<WebPlatform>(options);
    } catch (const std::exception& error) {
        Logger("Platform").fatal("the page cannot draw: {reason}", {{"reason", error.what()}});
        return nullptr;
    }
}
