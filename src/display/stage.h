#pragma once
#include "display/node.h"
#include "display/texture.h"
#include "platform/window.h"

class Motion;
class Renderer;

// Raised on the stage after the graphics context was lost. Sheets are made anew by themselves, but listeners must draw again what
// they have drawn into sheets.
inline constexpr EventType<> TEXTURES_RESTORED{"texturesRestored"};
// Raised on the stage in each frame in which what it shows has changed.
inline constexpr EventType<> PICTURE_CHANGED{"pictureChanged"};

// The root of what is shown. Turns the window's input into touches, and draws a frame only when something changed.
//
// Every popup, window, open drawer and game listens to BACK, and so is a layer. The player is in the topmost layer that is
// visible: the device's Back key goes to that one only, and no other key reaches what lies below it. The Back key never ends the
// app by itself.
class Stage final : public Node {
public:
    Stage(Window& window, Renderer& renderer);
    ~Stage() override;

    // The stage is scaled to fit the window, and centred. When the size of either changes, RESIZE is raised on the stage. With
    // `part`, only that part must fit, and the rest of the stage is seen as far as there is room beside it.
    void setStageSize(Size size, std::optional<Rectangle> part = std::nullopt);
    Size stageSize() const;
    Rectangle viewport() const; // window pixels
    void setBackground(Colour colour);

    Window& window() const; // for native input: keys, text, the wheel
    Motion& motion() const; // its tweens run while the stage does
    Renderer& renderer() const; // to draw into sheets

    Node* hit(Point position); // the topmost visible and touchable node there, whatever its alpha
    // Gives a touch to a node, such as a list that is dragged. The nodes below it get one more TOUCH event, without this
    // touch, and hear no more of it. So a finger that drags never triggers the button on which it began.
    void claimTouch(int id, Node& node);
    // Call this when a finger begins on something that moves up and down with it. The page is the web page around the game.
    void keepPageFromScrolling();

    bool reaches(const Node& node) const; // no layer lies over this node, and it is neither hidden nor untouchable
    // Whoever lets a key do what a touch does asks this first. False: a finger could not reach the node either, something new has
    // just appeared, or this is the second press of a double press, and the first has led to another layer.
    bool takesKey(const Node& node, int key);
    // Call this when a press on `node` begins to mean something else, or must not be repeated by mistake: none counts before the
    // player can have seen that, nor does one that has begun already.
    void ignorePresses(Node& node);

    // While a Hold of holdTouches() exists, nothing on the stage can be touched, and no key stands for a touch. Back and timers
    // go on.
    bool takesTouches() const;
    class Hold;
    [[nodiscard]] std::unique_ptr<Hold> holdTouches();
    // While this Hold exists, touches work in spite of all others: for a question that must be answered first.
    [[nodiscard]] std::unique_ptr<Hold> freeTouches();

    // Lets what is seen now dissolve into what comes. The tree can change and be touched at once: only the window's old
    // picture lies over it for so many seconds. So nothing else shines through between two screens, however many come and go.
    void dissolve(double seconds = 0.15);
    bool isDissolving() const;

    bool advance(double seconds); // motion, FRAME events, layout; true: the picture changed
    bool isMoving() const;
    void draw();
    Bitmap picture(const Rectangle& part); // of what this part of the stage shows now, as large as in the window

    // While the stage is stopped, it neither draws nor moves nor takes touches.
    void setRunning(bool running);

private:
    using Node::draw; // which the draw() above would hide
    friend class Node;
    void joined(Node& node);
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
