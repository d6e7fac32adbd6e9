#include "platform/sdl_window.h"
#include "platform/sdl_keys.h"
#include <algorithm>
#include <stdexcept>

namespace {
constexpr SDL_FingerID NO_FINGER = -1;
}

SdlWindow::SdlWindow(Loop& loop, const SdlWindowOptions& options)
    : m_loop(loop)
    , m_options(options)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight"); // a phone may be turned round, but not upright
    m_window = open(options.width, options.height);
    openContext();
    SDL_StopTextInput(); // on desktops it is on from the start
}

SdlWindow::WindowPtr SdlWindow::open(int width, int height) const
{
    WindowPtr window(SDL_CreateWindow(m_options.title.empty() ? nullptr : m_options.title.c_str(), SDL_WINDOWPOS_CENTERED,
        SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_OPENGL | m_options.flags));
    if (!window)
        throw std::runtime_error(SDL_GetError());
    return window;
}

void SdlWindow::openContext()
{
    m_context.reset(SDL_GL_CreateContext(m_window.get()));
    if (!m_context)
        throw std::runtime_error(SDL_GetError());
}

void SdlWindow::makeCurrent()
{
    SDL_GL_MakeCurrent(m_window.get(), m_context.get());
}
void SdlWindow::swap()
{
    SDL_GL_SwapWindow(m_window.get());
}
bool SdlWindow::takeExposed()
{
    return std::exchange(m_exposed, false);
}

void SdlWindow::resize(int width, int height)
{
    // An off-screen surface keeps the size it was made with, so the context moves to a new one.
    auto window = open(width, height);
    SDL_GL_MakeCurrent(window.get(), m_context.get());
    m_window = std::move(window);
    m_exposed = true;
    dispatch(WINDOW_RESIZE);
}

Size SdlWindow::size() const
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// The mouse counts in points, which on a dense screen are several pixels.
Point SdlWindow::toPixels(float x, float y) const
{
    int width = 0, height = 0;
    SDL_GetWindowSize(m_window.get(), &width, &height);
    const auto pixels = size();
    return {
        x * pixels.width / static_cast<float>(std::max(width, 1)), y * pixels.height / static_cast<float>(std::max(height, 1))};
}

void SdlWindow::handle(const SDL_Event& event)
{
    // SDL reports each finger a second time, as the mouse SDL_TOUCH_MOUSEID, which is left out here.
    switch (event.type) {
    case SDL_QUIT:
        return dispatch(CLOSE_WINDOW);
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            pointer(0, m_pressed ? PointerPhase::Moved : PointerPhase::Hover, static_cast<float>(event.motion.x),
                static_cast<float>(event.motion.y));
        return;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT)
            return;
        m_pressed = event.type == SDL_MOUSEBUTTONDOWN;
        return pointer(0, m_pressed ? PointerPhase::Began : PointerPhase::Ended, static_cast<float>(event.button.x),
            static_cast<float>(event.button.y));
    case SDL_MOUSEWHEEL:
        return dispatch(WHEEL,
            {toPixels(static_cast<float>(event.wheel.mouseX), static_cast<float>(event.wheel.mouseY)), event.wheel.preciseY,
                -event.wheel.preciseX});
    case SDL_FINGERDOWN:
        return finger(event.tfinger, PointerPhase::Began);
    case SDL_FINGERMOTION:
        return finger(event.tfinger, PointerPhase::Moved);
    case SDL_FINGERUP:
        return finger(event.tfinger, PointerPhase::Ended);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return keyboard(event.key);
    case SDL_TEXTINPUT:
        return dispatch(TEXT, {event.text.text});
    case SDL_WINDOWEVENT:
        return windowEvent(event.window);
    case SDL_APP_DIDENTERBACKGROUND:
        return setActive(false);
    case SDL_APP_WILLENTERFOREGROUND:
        return setActive(true);
    default:
        return;
    }
}

void SdlWindow::pointer(int id, PointerPhase phase, float x, float y)
{
    dispatch(POINTER, {id, phase, toPixels(x, y)});
}

void SdlWindow::finger(const SDL_TouchFingerEvent& event, PointerPhase phase)
{
    const auto pixels = size();
    finger(event.fingerId, phase, {event.x * pixels.width, event.y * pixels.height});
}

bool SdlWindow::finger(SDL_FingerID finger, PointerPhase phase, Point position)
{
    auto place = std::find(m_fingers.begin(), m_fingers.end(), finger);
    if (place == m_fingers.end()) {
        if (phase != PointerPhase::Began)
            return false;
        place = std::find(m_fingers.begin(), m_fingers.end(), NO_FINGER);
        if (place == m_fingers.end())
            place = m_fingers.insert(place, NO_FINGER);
        *place = finger;
    }
    const PointerEvent event{static_cast<int>(place - m_fingers.begin()) + 1, phase, position};
    if (phase == PointerPhase::Ended || phase == PointerPhase::Cancelled)
        *place = NO_FINGER;
    dispatch(POINTER, event);
    return event.scrolls;
}

void SdlWindow::keyboard(const SDL_KeyboardEvent& event)
{
    const auto sym = event.keysym.sym;
    const bool pressed = event.type == SDL_KEYDOWN && !event.repeat;
    if (sym == SDLK_AC_BACK || sym == SDLK_MENU) {
        if (pressed && sym == SDLK_MENU)
            dispatch(MENU);
        else if (pressed)
            back();
        return;
    }
    const auto mod = event.keysym.mod;
    key({event.type == SDL_KEYDOWN, keyCode(event.keysym), keyCharacter(event.keysym), (mod & KMOD_CTRL) != 0,
        (mod & KMOD_ALT) != 0, (mod & KMOD_SHIFT) != 0, event.repeat != 0});
}

void SdlWindow::key(const KeyEvent& event)
{
    dispatch(KEY, event);
    if (event.code == KeyCode::ESCAPE && event.down && !event.repeated && !event.stopped)
        back();
}

void SdlWindow::back()
{
    const DeviceKeyEvent event;
    dispatch(BACK, event);
    if (!event.stopped)
        dispatch(CLOSE_WINDOW);
}

void SdlWindow::windowEvent(const SDL_WindowEvent& event)
{
    switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        m_exposed = true;
        return dispatch(WINDOW_RESIZE);
    case SDL_WINDOWEVENT_EXPOSED:
        m_exposed = true;
        return;
    case SDL_WINDOWEVENT_LEAVE:
        if (!m_pressed) // a drag goes on outside the window
            pointer(0, PointerPhase::Hover, -1, -1);
        return;
    case SDL_WINDOWEVENT_HIDDEN:
    case SDL_WINDOWEVENT_MINIMIZED:
        return setActive(false);
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_RESTORED:
        m_exposed = true;
        return setActive(true);
    default:
        return;
    }
}

void SdlWindow::setActive(bool active)
{
    if (std::exchange(m_active, active) != active)
        dispatch(active ? ACTIVATE : DEACTIVATE);
}

void SdlWindow::showKeyboard(TextInputKind, Rectangle field)
{
    const SDL_Rect place{
        static_cast<int>(field.x), static_cast<int>(field.y), static_cast<int>(field.width), static_cast<int>(field.height)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void SdlWindow::hideKeyboard()
{
    SDL_StopTextInput();
}

std::string SdlWindow::clipboard() const
{
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}
void SdlWindow::setClipboard(const std::string& text)
{
    SDL_SetClipboardText(text.c_str());
}

void SdlWindow::setHandCursor(bool hand)
{
    auto& cursor = hand ? m_hand : m_arrow;
    if (!cursor)
        cursor.reset(SDL_CreateSystemCursor(hand ? SDL_SYSTEM_CURSOR_HAND : SDL_SYSTEM_CURSOR_ARROW));
    SDL_SetCursor(cursor.get());
}

// The context is lost between frames, as on a phone, since the caller may be in the middle of drawing.
void SdlWindow::loseContext()
{
    m_loop.nextFrame(m_lifetime, [this] {
        m_context.reset();
        openContext();
        contextRestored();
    });
}

void SdlWindow::contextRestored()
{
    m_exposed = true;
    dispatch(CONTEXT_RESTORED);
}
