#include "display/stage.h"
#include "core/log.h"
#include "display/motion.h"
#include "display/renderer.h"
#include "display/touches.h"

namespace {
const Logger stageLog{"display", "stage"};

// The window's old picture, while it dissolves.
struct OldPicture {
    double seconds = 0; // that dissolving takes
    double remaining = 0; // of these seconds
    bool isAwaited = false; // the next draw() takes the picture from the window, before it draws

    float alpha() const { return remaining > 0 ? float(1 - ease(Ease::Out, 1 - remaining / seconds)) : 0; }
    bool advance(double passed) // false if it was gone before
    {
        constexpr double Longest = 1 / 30.; // a long frame, such as the one that makes the next screen, must not swallow the rest
        constexpr double Rounding = 1e-6;
        const bool wasThere = remaining > 0;
        remaining -= std::min(passed, Longest);
        if (remaining < Rounding)
            remaining = 0;
        return wasThere;
    }
};
}

struct Stage::State {
    Stage& stage;
    Window& window;
    Renderer& renderer;
    Size size;
    Reach reach{stage};
    Touches touches{stage, reach};
    Motion motion = {};
    std::optional<Rectangle> part = {}; // the part of the stage that fills the window
    Rectangle viewport = {};
    std::shared_ptr<int> holds = std::make_shared<int>(0), frees = std::make_shared<int>(0);
    std::vector<Node*> eachFrame = {}; // those that listen to FRAME; null where one has left during the call
    OldPicture old = {};
    Colour background = 0;
    bool running = true;
    bool scrolls = false; // true if the finger that has just begun scrolls something

    bool isHeld() const { return *holds > 0 && *frees == 0; }
};

Stage::Stage(Window& window, Renderer& renderer)
    : m_state(new State{*this, window, renderer, window.size()})
{
    m_stage = this;
    fit();
    window.on(POINTER, lifetime(), [this](const PointerEvent& event) {
        const auto& view = m_state->viewport;
        const float scale = view.width / m_state->size.width;
        const Point position{(event.position.x - view.x) / scale, (event.position.y - view.y) / scale};
        m_state->scrolls = false;
        m_state->touches.handle(event, position, takesTouches());
        event.scrolls = m_state->scrolls;
    });
    // Another listener may choose a new stage size for this window, so the stage is fitted last.
    window.on(
        WINDOW_RESIZE, lifetime(), [this] { fit(); }, AFTER_OTHERS);
    window.on(
        BACK, lifetime(),
        [this](const DeviceKeyEvent& event) {
            stageLog.info("back button pressed!");
            event.stopped = true;
            if (m_state->running && m_state->reach.takesKey(m_state->reach.layer(), KeyCode::ESCAPE))
                m_state->reach.layer().dispatch(BACK);
        },
        AFTER_OTHERS);
    window.on(CONTEXT_RESTORED, lifetime(), [this] {
        stageLog.info("onContextCreated");
        m_state->renderer.contextLost();
        redraw();
        dispatch(TEXTURES_RESTORED);
    });
}

Stage::~Stage()
{
    endLifetimes(); // nobody hears that the nodes leave: the objects that listen may be half destroyed by now
    removeChildren();
    endFrame();
}

void Stage::setStageSize(Size size, std::optional<Rectangle> part)
{
    if (m_state->size == size && m_state->part == part)
        return;
    m_state->size = size;
    m_state->part = part;
    fit();
}

void Stage::setBackground(Colour colour)
{
    if (std::exchange(m_state->background, colour) == colour)
        return;
    m_state->renderer.startAnew();
    redraw();
}

Size Stage::stageSize() const
{
    return m_state->size;
}
Rectangle Stage::viewport() const
{
    return m_state->viewport;
}

void Stage::fit()
{
    const auto window = m_state->window.size();
    const auto size = m_state->size;
    const auto part = m_state->part.value_or(Rectangle{0, 0, size.width, size.height});
    const float scale = std::min(window.width / part.width, window.height / part.height);
    const Rectangle view{(window.width - part.width * scale) / 2 - part.x * scale,
        (window.height - part.height * scale) / 2 - part.y * scale, size.width * scale, size.height * scale};
    m_state->viewport = view;
    stageLog.debug("The window is {width} x {height}, the stage {stageWidth} x {stageHeight}",
        {{"width", window.width}, {"height", window.height}, {"stageWidth", size.width}, {"stageHeight", size.height}});
    // Nothing shows in the bars beside the stage. What is narrower than a pixel is no bar.
    const bool fills = view.x < 1 && view.y < 1 && window.width - view.right() < 1 && window.height - view.bottom() < 1;
    setClip(fills ? std::nullopt : std::optional(Rectangle{0, 0, size.width, size.height}));
    m_state->renderer.startAnew(); // the window keeps nothing of its picture
    m_state->old = {};
    redraw();
    dispatch(RESIZE);
}

Window& Stage::window() const
{
    return m_state->window;
}
Motion& Stage::motion() const
{
    return m_state->motion;
}
Renderer& Stage::renderer() const
{
    return m_state->renderer;
}
void Stage::claimTouch(int id, Node& node)
{
    m_state->touches.claim(id, node);
}
void Stage::keepPageFromScrolling()
{
    m_state->scrolls = true;
}

Node* Stage::hit(Point position)
{
    auto* found = hitBelow(position);
    return found == this ? nullptr : found;
}

bool Stage::reaches(const Node& node) const
{
    return m_state->reach.reaches(node);
}

bool Stage::takesKey(const Node& node, int key)
{
    return takesTouches() && reaches(node) && m_state->reach.takesKey(node, key);
}

void Stage::ignorePresses(Node& node)
{
    if (!node.stage())
        return; // it will be new as a whole
    m_state->touches.cancel(node);
    m_state->reach.ignorePresses(node);
}

bool Stage::takesTouches() const
{
    return !m_state->isHeld() && m_state->running;
}

std::unique_ptr<Stage::Hold> Stage::holdTouches()
{
    return std::make_unique<Hold>(m_state->holds);
}

std::unique_ptr<Stage::Hold> Stage::freeTouches()
{
    return std::make_unique<Hold>(m_state->frees);
}

Stage::Hold::Hold(std::shared_ptr<int> count)
    : m_count(std::move(count))
{
    ++*m_count;
}
Stage::Hold::~Hold()
{
    --*m_count;
}

void Stage::joined(Node& node)
{
    auto& all = m_state->eachFrame;
    if (node.m_wantsFrames && std::find(all.begin(), all.end(), &node) == all.end())
        all.push_back(&node);
    if (node.m_isLayer)
        m_state->reach.add(node);
}

void Stage::leaving(Node& node)
{
    m_state->touches.leaving(node);
    m_state->reach.leaving(node);
    for (auto*& listener : m_state->eachFrame)
        if (listener && node.contains(*listener))
            listener = nullptr;
}

void Stage::dissolve(double seconds)
{
    if (m_state->running)
        m_state->old = {seconds, seconds, true};
}

bool Stage::isDissolving() const
{
    return m_state->old.remaining > 0;
}

bool Stage::advance(double seconds)
{
    if (!m_state->running)
        return false;
    if (m_state->isHeld())
        m_state->touches.cancelAll();
    m_state->motion.advance(seconds);
    auto& all = m_state->eachFrame;
    for (std::size_t i = 0, end = all.size(); i < end; ++i)
        if (all[i])
            all[i]->dispatch(FRAME, {seconds});
    std::erase_if(all, [](Node* node) { return !node || !node->hasListener(FRAME); });
    validate();
    m_state->reach.advance(seconds);
    Node::endFrame();
    const bool isChanged = m_marks != 0 || m_state->renderer.needsFrame();
    if (isChanged)
        dispatch(PICTURE_CHANGED);
    m_state->touches.lookBelowMouse(seconds, isChanged, takesTouches());
    return m_state->old.advance(seconds) || isChanged;
}

bool Stage::isMoving() const
{
    const bool looksAgain = m_marks == 0 && m_state->touches.isLookDue(); // below the mouse, once all is drawn
    return m_state->running
        && (looksAgain || m_state->reach.isWaiting() || m_state->old.remaining > 0 || m_state->motion.isMoving()
            || std::any_of(m_state->eachFrame.begin(), m_state->eachFrame.end(), [](const Node* node) { return node; }));
}

void Stage::draw()
{
    validate(); // what has changed while the stage stood still; else advance() has done it
    const auto& view = m_state->viewport;
    const float scale = view.width / m_state->size.width;
    const auto& window = m_state->window;
    const auto before = window.keepsPicture() ? Renderer::Before::Keep : Renderer::Before::Clear;
    auto& renderer = m_state->renderer;
    if (std::exchange(m_state->old.isAwaited, false))
        renderer.keepPicture(window.size(), m_state->background, before);
    renderer.setKept(m_state->old.alpha());
    renderer.draw(*this, {scale, 0, 0, scale, view.x, view.y}, window.size(), m_state->background, before);
}

Bitmap Stage::picture(const Rectangle& part)
{
    m_state->old = {};
    draw();
    redraw(); // the window has not shown that frame
    const auto& view = m_state->viewport;
    const auto window = m_state->window.size();
    const float scale = view.width / m_state->size.width;
    const float left = std::max(0.f, view.x + part.x * scale), right = std::min(window.width, view.x + part.right() * scale);
    const float top = std::max(0.f, view.y + part.y * scale), bottom = std::min(window.height, view.y + part.bottom() * scale);
    return m_state->renderer.read({left, window.height - bottom, right - left, bottom - top});
}

void Stage::setRunning(bool running)
{
    if (std::exchange(m_state->running, running) == running)
        return;
    m_state->touches.cancelAll();
    redraw();
}
