#pragma once
#include "display/node.h"
#include "display/texture.h"
#include "platform/window.h"

class Motion;
class Renderer;

// Raised on the stage after the graphics context was lost and all pages have been made anew: draw again what was drawn
// into pages.
inline constexpr EventType<> TEXTURES_RESTORED{"texturesRestored"};

// The root of what is shown. Turns the window's input into touches, and draws a frame only when something changed. The
// device's Back key goes to the topmost visible node that listens to BACK, and to no other; it never ends the app by itself.
class Stage final : public Node {
public:
    Stage(Window& window, Renderer& renderer);
    ~Stage() override;

    // Scaled to fit the window and centred. RESIZE is raised on the stage when this changes. With `part`, only that part
    // must fit, and the rest of the stage is seen as far as there is room beside it.
    void setStageSize(Size size, std::optional<Rectangle> part = std::nullopt);
    Size stageSize() const;
    Rectangle viewport() const; // window pixels
    void setBackground(Colour colour);

    Window& window() const; // for native input: keys, text, the wheel
    Motion& motion() const; // its tweens run while the stage does
    Renderer& renderer() const; // to draw into pages

    Node* hit(Point position); // the topmost visible and touchable node there, whatever its alpha
    // A list that is dragged takes the touch over: the nodes below `node` get one more TOUCH event, which lacks it, and
    // hear no more of it. So a finger that drags never triggers what it began on.
    void claimTouch(int id, Node& node);
    // Called by what moves up and down with a finger, when one begins on it: a page around the game does not scroll then.
    void keepFromPage();

    // While any hold lives, nothing on the stage is touched; keys and timers go on.
    bool takesTouches() const; // keys that stand for a touch ask, too
    class Hold;
    [[nodiscard]] std::unique_ptr<Hold> holdTouches();
    // In spite of all holds, while this one lives: for a question that must be answered first.
    [[nodiscard]] std::unique_ptr<Hold> freeTouches();

    // What is seen dissolves into what comes. The tree changes and is touched at once: only the window's old picture lies over it
    // for so many seconds. So nothing shines through between two screens, however many come and go.
    void dissolve(double seconds = 0.15);
    bool isDissolving() const;

    bool advance(double seconds); // motion, FRAME events, layout; true: the picture changed
    bool isMoving() const;
    void draw();
    Bitmap picture(const Rectangle& part); // of what is seen there now, in window pixels

    // Stopped, it neither draws nor moves nor takes touches.
    void setRunning(bool running);

private:
    using Node::draw;
    friend class Node;
    void callEachFrame(Node& node);
    void leaving(Node& node);
    void fit();

    struct State;
    std::unique_ptr<State> m_state;
};

class Stage::Hold {
public:
    explicit Hold(std::shared_ptr<int> count);
    ~Hold();
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

private:
    std::shared_ptr<int> m_count; // may outlive the stage
};
