#include "platform/native/native_platform.h"
#include "core/log.h"
#include "core/uncaught.h"
#include "platform/native/folders.h"
#include <algorithm>
#include <stdexcept>

namespace {
SdlWindowOptions windowOptions(const LaunchOptions& options)
{
    const bool tablet = launchParameter(options.arguments, "tablet").has_value();
    const float width = tablet ? 1024 : 960, height = tablet ? 768 : 640;
    SDL_Rect screen{0, 0, 1920, 1080}; // the size of most screens, in case SDL does not know that of this one
    SDL_GetDisplayBounds(0, &screen);
    // X11 counts in pixels, so on a dense screen a window of this size would be tiny. It becomes at most twice as large, as does
    // the art.
    constexpr float Dense = 1200; // A screen with more rows of pixels than this counts as dense.
    constexpr float Bars = 100; // rows that the window's title and the desktop's own bars take
    const float scale = std::min({std::clamp(screen.h / Dense, 1.f, 2.f), (screen.h - Bars) / height, screen.w / width});
    return {options.title, int(width * scale), int(height * scale), tablet, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI};
}
}

NativePlatform::Video::Video()
{
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1"); // NativeWindow needs EGL, under X11 too
    // An open game changes nothing else on the desktop.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(SDL_GetError());
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // SDL takes these two when it finds no display.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && (driver == "offscreen" || driver == "dummy"))
        throw std::runtime_error("there is no display");
}

NativePlatform::NativePlatform(const LaunchOptions& options)
    : m_files(ownFolders(options.arguments))
    , m_window(m_loop, windowOptions(options))
    , m_device(m_files, options.arguments)
{
    SDL_GL_SetSwapInterval(1);
    m_loop.setWake([this] { wake(); });
    m_window.on(CLOSE_WINDOW, m_lifetime, [this] { exit(); });
}

// Wakes the main thread by one event, however much is posted before it looks.
void NativePlatform::wake()
{
    SDL_Event event{};
    event.type = SDL_USEREVENT;
    if (!m_woken.exchange(true))
        SDL_PushEvent(&event);
}

void NativePlatform::handleInput(int milliseconds)
{
    SDL_Event event;
    if (SDL_WaitEventTimeout(&event, milliseconds))
        do
            runGuarded([&] { m_window.handle(event); });
        while (SDL_PollEvent(&event));
    m_woken = false; // the frame that follows runs all that was posted before
}

bool NativePlatform::run(Frames& frames)
{
    SDL_DisplayMode mode{};
    SDL_GetWindowDisplayMode(SDL_GL_GetCurrentWindow(), &mode);
    const auto period = 1000u / static_cast<Uint32>(mode.refresh_rate > 0 ? mode.refresh_rate : 60);
    auto lastEnd = SDL_GetTicks();
    while (!m_ended) {
        constexpr std::int64_t Hour = 3'600'000; // the longest sleep; whoever brings work wakes the thread
        const auto rest = std::min(m_loop.untilNext().value_or(Hour), Hour);
        handleInput(frames.isMoving() ? 0 : static_cast<int>(rest));
        const bool drawn = m_step.run(frames);
        // Showing a picture normally waits for the screen, so that frames end about one period apart. Without such a wait, or
        // if no picture was shown, the rest of the period is waited for here.
        constexpr Uint32 Jitter = 3; // milliseconds: a frame that is only so much shorter has waited
        const auto spent = SDL_GetTicks() - lastEnd;
        if ((drawn || frames.isMoving()) && spent + Jitter < period)
            SDL_Delay(period - spent);
        lastEnd = SDL_GetTicks();
    }
    return true;
}

std::unique_ptr<Platform> makePlatform(LaunchOptions options)
{
    try {
        return std::make_unique<NativePlatform>(options);
    } catch (const std::exception& error) {
        Logger("Platform").fatal("no window can be opened: {reason}", {{"reason", error.what()}});
        return nullptr;
    }
}
