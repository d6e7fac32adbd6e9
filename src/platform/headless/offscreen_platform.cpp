#include "platform/headless/offscreen_platform.h"
#include "platform/native/folders.h"
#include <GLES2/gl2.h>
#include <algorithm>
#include <cstdlib>
#include <stdexcept>

namespace {
// Starts SDL's video once for the whole program: to load the drawing library again for each test would take most of its time.
void startVideo()
{
    static const bool started = [] {
        // These give the same pictures and words on every machine.
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 0);
        setenv("LANG", "en_US.UTF-8", 1);
        unsetenv("LANGUAGE");
        for (const auto* const desktop : {"DISPLAY", "WAYLAND_DISPLAY", "DBUS_SESSION_BUS_ADDRESS"})
            unsetenv(desktop); // SDL would ask the desktop for input methods, and leak without an answer
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        return SDL_Init(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
    }();
    if (!started)
        throw std::runtime_error(SDL_GetError());
}

SdlWindowOptions windowOptions(const HeadlessOptions& options)
{
    startVideo();
    return {"", options.width, options.height, options.tablet};
}

DiskFiles::Folders folders(const HeadlessOptions& options, const std::filesystem::path& temporary)
{
    const auto own = options.storage.empty() ? temporary : std::filesystem::path(options.storage);
    return {packageFolder(options.arguments), own / "storage", own / "cache"};
}
}

OffscreenPlatform::OffscreenPlatform(const HeadlessOptions& options)
    : m_files(folders(options, m_temporary.path))
    , m_window(m_loop, windowOptions(options))
    , m_device(m_files, options.arguments)
{
    m_loop.setWake([this] {
        const std::lock_guard lock(m_mutex);
        m_posted = true;
        m_wake.notify_one();
    });
    m_window.on(CLOSE_WINDOW, m_lifetime, [this] { exit(); });
}

void OffscreenPlatform::pass(std::int64_t milliseconds)
{
    for (auto left = milliseconds * MovedClock::MILLISECOND; left > 0; left -= MovedClock::FRAME)
        frame(std::min(left, MovedClock::FRAME));
}

void OffscreenPlatform::frame(std::int64_t time)
{
    m_clock.time += time;
    m_sound.pass(time);
    if (m_frames) {
        m_framesDrawn += m_step.run(*m_frames, static_cast<double>(time) / (1000 * MovedClock::MILLISECOND));
    } else {
        m_window.makeCurrent();
        m_loop.turn();
    }
}

bool OffscreenPlatform::waitFor(const std::function<bool()>& done, int realMilliseconds)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(realMilliseconds);
    m_window.makeCurrent();
    for (;;) {
        m_loop.turn();
        if (done())
            return true;
        if (std::chrono::steady_clock::now() >= end)
            return false;
        // The clock stands still here, so no timer falls due while this thread sleeps. But a task for the next frame is due at
        // once, and may ask for another one. What `done` waits for may also happen in another thread, which wakes nobody here.
        const auto pause = std::chrono::milliseconds(m_loop.untilNext() == 0 ? 1 : 10);
        std::unique_lock lock(m_mutex);
        m_wake.wait_until(lock, std::min(end, std::chrono::steady_clock::now() + pause), [this] { return m_posted; });
        m_posted = false;
    }
}

Screenshot OffscreenPlatform::picture()
{
    m_window.makeCurrent();
    const auto size = m_window.size();
    Screenshot picture{static_cast<int>(size.width), static_cast<int>(size.height), {}};
    const auto row = static_cast<std::size_t>(picture.width) * 4;
    std::vector<std::uint8_t> fromBottom(row * static_cast<std::size_t>(picture.height));
    if (m_frames)
        m_frames->draw();
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, fromBottom.data());
    for (auto left = fromBottom.size(); left > 0; left -= row)
        picture.rgba.insert(picture.rgba.end(), &fromBottom[left - row], &fromBottom[left - row] + row);
    for (std::size_t i = 3; i < picture.rgba.size(); i += 4)
        picture.rgba[i] = 255; // a window is not transparent
    return picture;
}

void OffscreenPlatform::touch(Point position, int pointer, Uint32 mouseEvent, Uint32 fingerEvent)
{
    m_window.makeCurrent();
    SDL_Event event{};
    const auto x = static_cast<int>(position.x), y = static_cast<int>(position.y);
    if (pointer > 0) {
        const auto size = m_window.size();
        event.tfinger.type = fingerEvent;
        event.tfinger.fingerId = pointer;
        event.tfinger.x = position.x / size.width;
        event.tfinger.y = position.y / size.height;
    } else if (mouseEvent == SDL_MOUSEMOTION) {
        event.motion.type = mouseEvent;
        event.motion.x = x;
        event.motion.y = y;
    } else {
        event.button.type = mouseEvent;
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
    }
    m_window.handle(event);
}

void OffscreenPlatform::press(Point position, int pointer)
{
    touch(position, pointer, SDL_MOUSEBUTTONDOWN, SDL_FINGERDOWN);
}
void OffscreenPlatform::moveTo(Point position, int pointer)
{
    touch(position, pointer, SDL_MOUSEMOTION, SDL_FINGERMOTION);
}
void OffscreenPlatform::release(Point position, int pointer)
{
    touch(position, pointer, SDL_MOUSEBUTTONUP, SDL_FINGERUP);
}

void OffscreenPlatform::key(int code, char32_t character)
{
    m_window.makeCurrent();
    for (const bool down : {true, false}) {
        KeyEvent event;
        event.down = down;
        event.code = code;
        event.character = character;
        m_window.key(event);
    }
}

void OffscreenPlatform::type(const std::string& text)
{
    m_window.makeCurrent();
    if (SDL_IsTextInputActive())
        m_window.dispatch(TEXT, {text});
}

void OffscreenPlatform::back()
{
    m_window.makeCurrent();
    m_window.back();
}

void OffscreenPlatform::resize(int width, int height)
{
    m_window.resize(width, height);
}

void OffscreenPlatform::setActive(bool active)
{
    m_window.makeCurrent();
    m_window.setActive(active);
}

std::unique_ptr<HeadlessPlatform> makeHeadlessPlatform(HeadlessOptions options)
{
    return std::make_unique<OffscreenPlatform>(options);
}
