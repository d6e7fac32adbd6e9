#pragma once
#include "core/events.h"
#include "core/geometry.h"
#include "platform/text_field.h"
#include <memory>
#include <string>

enum class PointerPhase { Hover, Began, Moved, Ended, Cancelled };
struct PointerEvent {
    int id; // 0 is the mouse, fingers count from 1
    PointerPhase phase;
    Point position; // window pixels
    // True if a node scrolls up and down with the finger that has begun on it. Otherwise the finger scrolls the page around the
    // game.
    mutable bool scrolls = false;
};
struct WheelEvent {
    Point position;
    float steps; // notches of the wheel; above 0 it turns away from the person
    float sideways = 0; // the same for a swipe to the side; above 0 it moves the contents to the right
    mutable bool stopped = false; // set if something has scrolled; otherwise the page around the game does
};
// The numbers that browsers give to keys (`keyCode`). A letter has that of its capital. Only PAD_ENTER is a number of our own.
namespace KeyCode {
inline constexpr int BACKSPACE = 8, TAB = 9, ENTER = 13, ESCAPE = 27, SPACE = 32, END = 35, HOME = 36, LEFT = 37, UP = 38,
                     RIGHT = 39, DOWN = 40, DELETE = 46, MENU = 93, PAD_ENTER = 108, BACK_QUOTE = 192;
}
struct KeyEvent {
    bool down = true;
    int code = 0;
    char32_t character = 0; // what the key alone would type, or 0
    bool control = false, alt = false, shift = false, repeated = false;
    mutable bool stopped = false; // set by a listener: those of lower priority do not hear it

    bool isEnter() const { return code == KeyCode::ENTER || code == KeyCode::PAD_ENTER; }
};
// A press of one of the device's own keys, such as Back.
struct DeviceKeyEvent {
    mutable bool stopped = false;
};
struct TextEvent {
    std::string text; // UTF-8, as typed or composed
};

inline constexpr EventType<PointerEvent> POINTER{"pointer"};
inline constexpr EventType<WheelEvent> WHEEL{"wheel"};
inline constexpr EventType<KeyEvent> KEY{"key"};
// The Back key of a phone was pressed, or Escape on a desktop. If no listener stops this event, the app ends.
inline constexpr EventType<DeviceKeyEvent> BACK{"back"};
inline constexpr EventType<DeviceKeyEvent> MENU{"menu"};
inline constexpr EventType<TextEvent> TEXT{"text"};
inline constexpr EventType<> KEYS_LEFT{"keysLeft"}; // something beside the game in its page takes the keys now
inline constexpr EventType<> WINDOW_RESIZE{"windowResize"};
inline constexpr EventType<> ACTIVATE{"activate"};
inline constexpr EventType<> DEACTIVATE{"deactivate"};
inline constexpr EventType<> CONTEXT_RESTORED{"contextRestored"}; // all GL objects are gone and must be made again
inline constexpr EventType<> CLOSE_WINDOW{"closeWindow"};

// The one window, or the page's canvas, or a phone's screen. All input is raised on it, in window pixels.
class Window : public EventDispatcher {
public:
    virtual ~Window() = default;
    virtual Size size() const = 0; // in pixels, as drawn
    // Returns about the size that the window will have when an upright phone is turned, and elsewhere size().
    virtual Size sidewaysSize() const { return size(); }
    // True if the window keeps its picture until its size changes. Then a frame has to draw only what is new in the picture.
    virtual bool keepsPicture() const { return false; }
    virtual bool isTablet() const = 0; // a launch option decides it on desktops
    virtual void showKeyboard(TextInputKind kind, Rectangle field) = 0; // TEXT events come from now on
    virtual void hideKeyboard() = 0;
    virtual std::string clipboard() const { return {}; }
    virtual void setClipboard(const std::string&) { }
    // Returns null if the platform has no text fields of its own. The game then does without.
    virtual std::unique_ptr<TextField> makeTextField(TextInputKind, TextField::Reports) { return nullptr; }
    virtual void setHandCursor(bool hand) = 0;
    virtual void loseContext() = 0; // for tests and the console: phones lose their context now and then
};
