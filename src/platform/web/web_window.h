#pragma once
#include "platform/sdl_window.h"
#include <emscripten.h>
#include <emscripten/html5.h>

extern "C" {
void web_lose_context();
void web_copy(const char* text);
void web_follow_canvas();
void web_follow_keys(class WebWindow* self);
EMSCRIPTEN_KEEPALIVE void web_keys_left(WebWindow* self);
void web_follow_fingers(WebWindow* self);
// Passes on what a finger does, and returns whether it scrolls something in the game. `phase` is a PointerPhase.
EMSCRIPTEN_KEEPALIVE int web_finger(WebWindow* self, int id, int phase, double x, double y);
void web_follow_drags(WebWindow* self);
EMSCRIPTEN_KEEPALIVE void web_drag(WebWindow* self, int phase, double x, double y); // by the mouse, outside the canvas
}

// The canvas. The browser itself takes the graphics context away and gives it back.
class WebWindow final : public SdlWindow {
public:
    WebWindow(Loop& loop, const SdlWindowOptions& options);
    Size size() const override;
    Size sidewaysSize() const override;
    void setClipboard(const std::string& text) override { web_copy(text.c_str()); } // SDL would keep it to itself
    void loseContext() override { web_lose_context(); }
    std::unique_ptr<TextField> makeTextField(TextInputKind kind, TextField::Reports reports) override;

private:
    friend int web_finger(WebWindow* self, int id, int phase, double x, double y);
    friend void web_drag(WebWindow* self, int phase, double x, double y);
    bool wheel(const EmscriptenWheelEvent& event); // whether the game has used it

    Loop& m_loop;
    Size m_lastSize = size();
};
