#pragma once
#include "core/events.h"
#include "core/geometry.h"
#include "display/matrix.h"
#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class Effect;
class Node;
class Painter;
class Stage;
struct DeviceKeyEvent;

enum class TouchPhase { Hover, Began, Moved, Stationary, Ended };
struct Touch {
    int id;
    TouchPhase phase;
    Point position; // on the stage
    Node* target; // the node on which it began, which gets all of this touch
};
// Raised each time a touch of a node or its descendants changes, with all of these touches. An event that holds no touch says
// that the hover has ended, or that the touch was cancelled and must do nothing.
struct TouchEvent {
    std::span<const Touch> touches;
    const Touch* find(TouchPhase phase) const
    {
        const auto found = std::find_if(touches.begin(), touches.end(), [phase](const Touch& t) { return t.phase == phase; });
        return found == touches.end() ? nullptr : &*found;
    }
    const Touch* find(int id) const
    {
        const auto found = std::find_if(touches.begin(), touches.end(), [id](const Touch& t) { return t.id == id; });
        return found == touches.end() ? nullptr : &*found;
    }
    const Touch* held() const // a finger that lies on the node
    {
        for (const auto phase : {TouchPhase::Began, TouchPhase::Moved, TouchPhase::Stationary})
            if (const auto* touch = find(phase))
                return touch;
        return nullptr;
    }
};
struct FrameEvent {
    double seconds; // since the last frame
};

inline constexpr EventType<TouchEvent> TOUCH{"touch"};
inline constexpr EventType<FrameEvent> FRAME{"frame"}; // as long as a node listens, Stage::isMoving() is true
inline constexpr EventType<> ADDED_TO_STAGE{"addedToStage"}; // this and the next event also reach all nodes below
inline constexpr EventType<> REMOVED_FROM_STAGE{"removedFromStage"};
inline constexpr EventType<> RESIZE{"resize"}; // the measured size changed

// An object of the display tree. The parent owns its children. All others hold plain references, which are valid until the
// node's lifetime() ends. What does not change costs nothing to draw. The tree is in node.cpp, places and sizes are in
// node_geometry.cpp.
class Node : public EventDispatcher {
public:
    Node();
    virtual ~Node();

    // The only ways to create a node: all constructors run first, then build() once.
    template <class T, class... Args> static std::unique_ptr<T> make(Args&&... args)
    {
        auto node = std::make_unique<T>(std::forward<Args>(args)...);
        Node& base = *node;
        base.build();
        base.m_built = true;
        return node;
    }
    template <class T, class... Args> T& add(Args&&... args) { return add(make<T>(std::forward<Args>(args)...)); }
    // The newest child lies on top, also if it was taken out and added again.
    template <class T> T& add(std::unique_ptr<T> child) { return insert(std::move(child), m_children.size()); }
    template <class T> T& insert(std::unique_ptr<T> child, std::size_t index)
    {
        T& added = *child;
        attach(std::move(child), index);
        return added;
    }

    std::unique_ptr<Node> take(); // hands the node over alive, to be shown elsewhere or later
    // The node leaves the tree and hears nothing any more at once, but it is destroyed only when the frame ends. So it may be
    // removed from inside its own event.
    void remove();
    void removeChildren();
    void toFront();
    void toBack();
    static void endFrame(); // destroys the removed nodes; a running stage calls it

    // Hides the dispatcher's own on(), since the stage must know which nodes listen to FRAME, or to BACK (a DeviceKeyEvent).
    template <class Data, class Listener>
    void on(EventType<Data> type, const Lifetime& owner, Listener listener, int priority = 0)
    {
        EventDispatcher::on(type, owner, std::move(listener), priority);
        if constexpr (std::is_same_v<Data, FrameEvent>)
            takeRole(m_wantsFrames);
        if constexpr (std::is_same_v<Data, DeviceKeyEvent>)
            takeRole(m_isLayer);
    }

    Node* parent() const { return m_parent; }
    Stage* stage() const { return m_stage; } // null while it is not on a stage
    const std::vector<std::unique_ptr<Node>>& children() const { return m_children; }
    const Lifetime& lifetime() const { return m_lifetime; }
    bool contains(const Node& other) const; // itself and all below it

    float x() const { return m_x; }
    float y() const { return m_y; }
    float scaleX() const { return m_scaleX; }
    float scaleY() const { return m_scaleY; }
    float rotation() const { return m_rotation; } // radians, clockwise
    float alpha() const { return m_alpha; }
    bool isVisible() const { return m_visible; }
    bool isTouchable() const { return m_touchable; }
    void setX(float x);
    void setY(float y);
    void setPosition(float x, float y);
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y); // -1 mirrors
    void setRotation(float radians);
    void setPivot(Point pivot); // in own coordinates: the point that x and y place
    void setAlpha(float alpha);
    void setVisible(bool visible);
    void setTouchable(bool touchable); // false lets touches fall through the node and all below it
    void setHandCursor(bool hand) { m_handCursor = hand; } // true for what can be pressed, with all below it
    bool hasHandCursor() const { return m_handCursor; }
    void setClip(std::optional<Rectangle> clip); // in own coordinates; nothing of the subtree shows or is hit outside it
    const std::optional<Rectangle>& clip() const { return m_clip; }
    void setEffect(std::unique_ptr<Effect> effect); // draws this node and all below it in its own way; null ends that

    // The size in the parent's pixels: that of the contents times the scale. Setting a size changes the scale, but controls
    // take it as their own size.
    virtual float width() const;
    virtual float height() const;
    virtual void setWidth(float width);
    virtual void setHeight(float height);
    void setSize(float width, float height)
    {
        setWidth(width);
        setHeight(height);
    }

    Rectangle bounds(const Node& space) const; // of all contents, in the coordinates of `space`
    Rectangle shownBounds() const; // in its own coordinates, without hidden children
    Point toStage(Point own) const;
    Point fromStage(Point stage) const;
    Matrix matrix() const // from own coordinates to the parent's
    {
        const Matrix turned{m_cosine * m_scaleX, m_sine * m_scaleX, -m_sine * m_scaleY, m_cosine * m_scaleY, m_x, m_y};
        const Point start = turned * Point{-m_pivot.x, -m_pivot.y};
        return {turned.a, turned.b, turned.c, turned.d, start.x, start.y};
    }
    Point fromParent(Point place) const // from the parent's coordinates to its own; neither scale may be 0
    {
        const float x = place.x - m_x, y = place.y - m_y;
        return {(m_cosine * x + m_sine * y) / m_scaleX + m_pivot.x, (m_cosine * y - m_sine * x) / m_scaleY + m_pivot.y};
    }
    Matrix matrixTo(const Node& space) const; // from own coordinates to those of any node of the same tree
    bool contains(Point stage) const; // inside the bounds of its contents?

    // Layout: what has changed is measured before the next frame is drawn. RESIZE is raised at each new size.
    void invalidate();
    void validate(); // now, with all below it

    // ownBounds(), hits() and draw() are about the node's own contents, in its own coordinates. The children are drawn on
    // top.
    virtual Rectangle ownBounds() const { return {}; }

protected:
    // Makes the contents. May use what the constructors stored; a derived class calls its base's build() first.
    virtual void build() { }
    // Brings the node up to date with what invalidated it: sizes itself and places its children.
    virtual void measure() { }
    virtual bool hits(Point own) const;
    virtual void draw(Painter&) const { }
    // Call this when anything changes that draw() uses, so that the stage draws a new frame.
    void redraw() { mark(OwnPicture); }

private:
    friend class Painter;
    friend class Stage;
    void attach(std::unique_ptr<Node> child, std::size_t index);
    std::unique_ptr<Node> detach();
    void place(std::size_t index);
    void setStage(Stage* stage);
    void tellAll(EventType<> type);
    void collectListeners(EventType<> type, std::vector<std::pair<Lifetime::Watch, Node*>>& listeners);
    void endLifetimes();
    void takeRole(bool& role);
    void markLayout();

    // Tells what has changed since the node was last drawn. All nodes above a marked one are marked with Below, up to the
    // stage or the first hidden node. So a hidden node causes no frame, and must be marked when it is shown.
    enum Mark : std::uint8_t { OwnPicture = 1, Moved = 2, Below = 4 };
    void mark(Mark mark)
    {
        if (!(m_marks & mark)) {
            m_marks |= mark;
            markAbove();
        }
    }
    void markAbove()
    {
        for (auto* node = this; node->isShown() && node->m_parent && !(node->m_parent->m_marks & Below); node = node->m_parent)
            node->m_parent->m_marks |= Below;
    }
    void childrenChanged() // their order, or which of them are shown
    {
        m_marks |= Below;
        markAbove();
    }
    void markShown(bool wasShown);
    bool isShown() const { return m_visible && m_alpha > 0; }
    Node* hitBelow(Point own);
    void addBounds(const Matrix& place, std::optional<Rectangle>& all, bool onlyShown = false) const;
    Rectangle contentBounds() const;

    // The quads that the painter keeps from the last frame.
    struct Drawn {
        int first = 0; // counted from the parent's first
        int own = 0, all = 0; // without and with those of the children
    };

    // The members that each frame reads for each node come first.
    mutable std::uint8_t m_marks = OwnPicture | Moved;
    bool m_visible = true, m_touchable = true, m_handCursor = false;
    bool m_built = false, m_wantsFrames = false, m_isLayer = false, m_invalid = false, m_invalidBelow = false;
    mutable Drawn m_drawn;
    float m_x = 0, m_y = 0, m_scaleX = 1, m_scaleY = 1, m_alpha = 1;
    float m_rotation = 0, m_cosine = 1, m_sine = 0;
    Point m_pivot;
    std::vector<std::unique_ptr<Node>> m_children;
    std::unique_ptr<Effect> m_effect;
    std::optional<Rectangle> m_clip;
    Node* m_parent = nullptr;
    Stage* m_stage = nullptr;
    Lifetime m_lifetime;
    Size m_measured; // after the last measure(), to see whether to raise RESIZE
};
