#pragma once
#include "display/node.h"
#include "display/texture.h"
#include "platform/window.h"

class Renderer;

// The root of what is shown. Turns the window's input into touches, and draws a frame only when something changed.
class Stage final : public Node {
public:
    Stage(Window& window, Renderer& renderer);
    ~Stage() override;

    // Scaled to fit the window and centred. RESIZE is raised on the stage when this changes.
    void setStageSize(Size size);
    Size stageSize() const;
    Rectangle viewport() const; // window pixels
    Colour background = 0;

    Node* hit(Point position); // the topmost visible and touchable node there, whatever its alpha

    // While any hold lives, nothing on the stage is touched; keys and timers go on.
    class Hold;
    [[nodiscard]] std::unique_ptr<Hold> holdTouches();

    bool advance(double seconds); // motion, FRAME events, layout; true: the picture changed
    bool isMoving() const;
    void draw();

    // Stopped, it neither draws nor moves nor takes touches.
    void setRunning(bool running);
    bool isRunning() const;

private:
    struct State;
    std::unique_ptr<State> m_state;
};

class Stage::Hold {
public:
    explicit Hold(State& state);
    ~Hold();

private:
    State& m_state;
};
