#pragma once
#include "core/loop.h"
#include "platform/window.h"
#include <SDL.h>
#include <memory>
#include <vector>

struct SdlWindowOptions {
    std::string title; // if empty, a page keeps its own
    int width = 960, height = 640;
    bool tablet = false;
    Uint32 flags = 0; // of SDL_CreateWindow()
};

// The window with its OpenGL ES 2 context. Turns SDL's events into those of the app.
class SdlWindow : public Window {
public:
    // Throws std::runtime_error where there is no screen or no OpenGL.
    SdlWindow(Loop& loop, const SdlWindowOptions& options);

    void handle(const SDL_Event& event);
    void key(const KeyEvent& event); // Escape is also Back
    void back();
    void setActive(bool active);
    void makeCurrent();
    void swap();
    // Tells whether the picture was damaged since the last call, and must be drawn again even if nothing in it has changed.
    bool takeExposed();
    void resize(int width, int height); // only for a window off the screen

    Size size() const override;
    bool keepsPicture() const override { return true; } // as a page's canvas does; NativeWindow decides for itself
    bool isTablet() const override { return m_options.tablet; }
    void showKeyboard(TextInputKind kind, Rectangle field) override;
    void hideKeyboard() override;
    std::string clipboard() const override;
    void setClipboard(const std::string& text) override;
    void setHandCursor(bool hand) override;
    void loseContext() override;

protected:
    void contextRestored();
    bool finger(SDL_FingerID finger, PointerPhase phase, Point position); // whether it scrolls something in the game
    Point toPixels(float x, float y) const;
    bool isPressed() const { return m_pressed; } // the mouse's button

private:
    struct Delete {
        void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
        void operator()(SDL_Cursor* cursor) const { SDL_FreeCursor(cursor); }
        void operator()(void* context) const { SDL_GL_DeleteContext(context); }
    };
    using WindowPtr = std::unique_ptr<SDL_Window, Delete>;

    WindowPtr open(int width, int height) const;
    void openContext();
    void pointer(int id, PointerPhase phase, float x, float y);
    void finger(const SDL_TouchFingerEvent& event, PointerPhase phase);
    void keyboard(const SDL_KeyboardEvent& event);
    void windowEvent(const SDL_WindowEvent& event);

    Loop& m_loop;
    Lifetime m_lifetime;
    SdlWindowOptions m_options;
    WindowPtr m_window;
    std::unique_ptr<void, Delete> m_context;
    std::unique_ptr<SDL_Cursor, Delete> m_hand, m_arrow;
    // In events, a finger's id is its place here plus 1, since 0 is the mouse. -1 marks a free place.
    std::vector<SDL_FingerID> m_fingers;
    bool m_pressed = false, m_active = true, m_exposed = true;
};
