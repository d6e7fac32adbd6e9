#include "platform/web/web_window.h"
#include "core/uncaught.h"
#include "platform/web/web_text_field.h"
#include <algorithm>

WebWindow::WebWindow(Loop& loop, const SdlWindowOptions& options)
    : SdlWindow(loop, options)
    , m_loop(loop)
{
    const auto restored = [](int, const void*, void* self) -> EM_BOOL {
        static_cast<WebWindow*>(self)->contextRestored();
        return true;
    };
    emscripten_set_webglcontextrestored_callback("#canvas", this, true, restored);
    // SDL would take every turn of the wheel from the page. Its listener goes when the callback is set to null, here and below.
    const auto turned = [](int, const EmscriptenWheelEvent* event, void* self) -> EM_BOOL {
        return static_cast<WebWindow*>(self)->wheel(*event);
    };
    emscripten_set_wheel_callback("#canvas", nullptr, false, nullptr);
    emscripten_set_wheel_callback("#canvas", this, false, turned);
    // SDL would also take every finger from the page, and report a tap for a finger that scrolls the page.
    for (auto* hear : {emscripten_set_touchstart_callback_on_thread, emscripten_set_touchmove_callback_on_thread,
             emscripten_set_touchend_callback_on_thread, emscripten_set_touchcancel_callback_on_thread})
        hear("#canvas", nullptr, false, nullptr, EM_CALLBACK_THREAD_CONTEXT_CALLING_THREAD);
    web_follow_fingers(this);
    web_follow_drags(this);
    // SDL would no longer follow the size of a canvas that fills the screen without its help.
    emscripten_set_fullscreenchange_callback(EMSCRIPTEN_EVENT_TARGET_DOCUMENT, nullptr, false, nullptr);
    // SDL has heard of the new size before, and has resized the canvas, which clears it. But SDL reports only whole pixels of
    // the page, which may be several of the canvas.
    const auto resized = [](int, const EmscriptenUiEvent*, void* self) -> EM_BOOL {
        auto& window = *static_cast<WebWindow*>(self);
        if (std::exchange(window.m_lastSize, window.size()) != window.size()) {
            SDL_Event event{SDL_WINDOWEVENT};
            event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
            SDL_PushEvent(&event);
        }
        return false;
    };
    emscripten_set_resize_callback(EMSCRIPTEN_EVENT_TARGET_WINDOW, this, false, resized);
    web_follow_canvas();
    web_follow_keys(this);
}

Size WebWindow::size() const
{
    int width = 0, height = 0;
    emscripten_get_canvas_element_size("#canvas", &width, &height);
    return {float(width), float(height)};
}

// A browser that shows the page's address on an upright phone also does so when the phone is turned, in one line.
Size WebWindow::sidewaysSize() const
{
    constexpr float AddressLine = 56; // points
    int width = 0, height = 0;
    emscripten_get_screen_size(&width, &height);
    const auto screen = toPixels(float(width), float(height));
    const auto window = size();
    if (window.height <= window.width || screen.y <= screen.x)
        return window;
    const float takenByBrowser = screen.y - window.height;
    return {screen.y, screen.x - std::clamp(takenByBrowser, 0.f, toPixels(0, AddressLine).y)};
}

std::unique_ptr<TextField> WebWindow::makeTextField(TextInputKind kind, TextField::Reports reports)
{
    const auto key = [this](const KeyEvent& event) { this->key(event); };
    return std::make_unique<WebTextField>(m_loop, kind, std::move(reports), key);
}

bool WebWindow::wheel(const EmscriptenWheelEvent& event)
{
    if (event.mouse.ctrlKey)
        return false; // the browser zooms the page
    // So much is a notch of the wheel: 100 pixels, 3 lines or 1 page.
    const double notch = event.deltaMode == DOM_DELTA_PIXEL ? 100 : event.deltaMode == DOM_DELTA_LINE ? 3 : 1;
    const WheelEvent turn{toPixels(float(event.mouse.targetX), float(event.mouse.targetY)),
        static_cast<float>(-event.deltaY / notch), static_cast<float>(-event.deltaX / notch)};
    dispatch(WHEEL, turn);
    return turn.stopped;
}

void web_keys_left(WebWindow* self)
{
    runGuarded([self] { self->dispatch(KEYS_LEFT); });
}

int web_finger(WebWindow* self, int id, int phase, double x, double y)
{
    bool scrolls = false;
    runGuarded([&] { scrolls = self->finger(id, static_cast<PointerPhase>(phase), self->toPixels(float(x), float(y))); });
    return scrolls;
}

void web_drag(WebWindow* self, int phase, double x, double y)
{
    if (self->isPressed())
        runGuarded([&] { self->dispatch(POINTER, {0, static_cast<PointerPhase>(phase), self->toPixels(float(x), float(y))}); });
}
