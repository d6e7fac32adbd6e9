#include "controls/scroller.h"
#include "display/stage.h"

namespace {
constexpr float SLOP = 16; // a finger that moves less than this still taps. On a phone, that is a millimetre and a half
constexpr float WHEEL_STEP = 30; // pixels for a notch of the wheel
constexpr double MEMORY = 0.025; // seconds over which the finger's speed is smoothed

// One pixel of the screen, measured in pixels of the stage.
float pixel(const Stage* stage)
{
    const float width = stage ? stage->viewport().width : 0;
    return width > 0 ? stage->stageSize().width / width : 1;
}
}

void Scroller::build()
{
    m_content = &add<Node>();
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    on(ADDED_TO_STAGE, lifetime(), [this] { listenToWheel(); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] {
        m_wheel.reset();
        // Without frames, contents that are pulled beyond an end would stay there.
        setPosition(std::clamp(position(), 0.f, end()));
    });
}

void Scroller::listenToWheel()
{
    m_wheel.emplace();
    stage()->window().on(WHEEL, *m_wheel, [this](const WheelEvent& event) {
        const Rectangle view = stage()->viewport();
        const float scale = pixel(stage());
        const auto* under = stage()->hit({(event.position.x - view.x) * scale, (event.position.y - view.y) * scale});
        if (!under || !contains(*under) || m_finger || !stage()->takesTouches())
            return;
        const bool isSideways = std::abs(event.sideways) > std::abs(event.steps);
        const float steps = isSideways && m_axis == Axis::Horizontal ? event.sideways : event.steps;
        // At the end of a list, the page around the game is scrolled. A turn to the side never leaves the game, since the browser
        // would go back to the page before.
        event.stopped = isSideways || (steps > 0 ? position() > 0 : position() < end());
        if (steps == 0)
            return;
        m_turned = m_turned * steps > 0 ? m_turned + steps : steps;
        if (m_pageLength > 0 && std::abs(m_turned) < 0.1f)
            return; // fingers that rest on a trackpad tremble, and would turn a whole page
        if (m_pageLength > 0)
            return glideToPage(page() + (steps > 0 ? -1 : 1));
        start(); // setPosition() ends it at once, but a scroll bar has heard of it
        setPosition(std::clamp(position() - steps * WHEEL_STEP, 0.f, end()));
    });
}

void Scroller::measure()
{
    setClip(ownBounds());
    setContentLength(m_length); // end() depends on the size, too
}

void Scroller::setContentLength(float length)
{
    m_length = length;
    const float before = end();
    m_momentum.setEnd(length - viewLength());
    if (!isScrolling() && position() > end()) // moving contents come back by themselves
        setPosition(end());
    else if (end() != before)
        dispatch(SCROLL);
}

void Scroller::setPosition(float position)
{
    m_finger.reset();
    m_momentum.hold(position);
    moved();
    settle();
}

void Scroller::glideTo(float position)
{
    m_finger.reset();
    if (m_goal == position && m_momentum.isMoving())
        return; // a trackpad asks for it many times, and each time the way would begin anew
    m_goal = position;
    m_momentum.pullTo(position);
    if (m_momentum.isMoving())
        start();
}

void Scroller::setPageLength(float length)
{
    m_pageLength = length;
}

int Scroller::pageCount() const
{
    constexpr float RoundingError = 0.001f; // must not count as another page
    // The first page begins at 0. Another follows for each length, whole or not, up to end().
    return m_pageLength > 0 ? 1 + int(std::ceil(end() / m_pageLength - RoundingError)) : 1;
}

int Scroller::page() const
{
    return m_pageLength > 0 ? std::clamp(int(roundHalfUp(position() / m_pageLength)), 0, pageCount() - 1) : 0;
}

void Scroller::glideToPage(int page)
{
    glideTo(float(std::clamp(page, 0, pageCount() - 1)) * m_pageLength);
}

void Scroller::onTouch(const TouchEvent& event)
{
    if (!m_finger) {
        if (const auto* touch = event.find(TouchPhase::Began); touch && end() > 0)
            grab(*touch);
        return;
    }
    const auto* touch = event.find(m_finger->id);
    if (!touch || touch->phase == TouchPhase::Ended)
        letGo();
    else if (touch->phase == TouchPhase::Moved)
        drag(*touch);
}

void Scroller::grab(const Touch& touch)
{
    if (m_axis == Axis::Vertical)
        stage()->keepPageFromScrolling(); // which never scrolls sideways
    if (const auto place = m_momentum.arrival())
        setPosition(*place); // The contents look at rest already, so this touch may press what it meets.
    // A finger that stops moving contents does only that: it must not trigger what it happens to land on.
    const bool caught = m_momentum.isMoving();
    if (!caught)
        m_goal.reset();
    const float edge = std::clamp(position(), 0.f, end()), over = position() - edge;
    const float withoutResistance = edge + std::copysign(unstretched(std::abs(over), viewLength()), over);
    m_finger = {.id = touch.id,
        .from = along(fromStage(touch.position)),
        .position = withoutResistance,
        .drags = caught,
        .lastPosition = position()};
    m_momentum.hold(position());
    if (caught)
        stage()->claimTouch(touch.id, *this);
}

void Scroller::drag(const Touch& touch)
{
    const float at = along(fromStage(touch.position));
    if (!m_finger->drags) {
        const float way = at - m_finger->from;
        if (std::abs(way) < SLOP)
            return;
        m_finger->from += std::copysign(SLOP, way); // else the contents would jump as they begin to follow
        m_finger->drags = true;
        stage()->claimTouch(touch.id, *this);
        start();
        if (!m_finger) // somebody who was told has sent the contents elsewhere
            return;
    }
    const float wanted = m_finger->position + m_finger->from - at;
    const float edge = std::clamp(wanted, 0.f, end()), over = wanted - edge;
    m_momentum.hold(edge + std::copysign(stretched(std::abs(over), viewLength()), over));
    moved();
}

void Scroller::letGo()
{
    const auto finger = *std::exchange(m_finger, std::nullopt);
    if (!finger.drags)
        return;
    if (const auto goal = std::exchange(m_goal, std::nullopt); goal && std::abs(position() - finger.position) < SLOP)
        glideTo(*goal); // the finger has only tapped
    else if (m_pageLength > 0)
        m_momentum.pullTo(roundHalfUp(m_momentum.landing(finger.speed) / m_pageLength) * m_pageLength, finger.speed);
    else
        m_momentum.coast(finger.speed);
    if (!m_momentum.isMoving())
        settle();
}

void Scroller::frame(double seconds)
{
    if (m_finger) {
        const float speed = seconds > 0 ? (position() - m_finger->lastPosition) / float(seconds) : 0;
        m_finger->speed += (speed - m_finger->speed) * float(1 - std::exp(-seconds / MEMORY));
        m_finger->lastPosition = position();
        return;
    }
    m_momentum.step(seconds);
    moved();
    if (!m_momentum.isMoving())
        settle();
}

void Scroller::start()
{
    if (isScrolling())
        return;
    m_frames.emplace();
    on(FRAME, *m_frames, [this](const FrameEvent& event) { frame(event.seconds); });
    dispatch(SCROLL_START);
}

// Places the contents on whole pixels of the screen, so that texts and thin lines do not shimmer on their way.
void Scroller::moved()
{
    const float step = pixel(stage()), place = -roundHalfUp(position() / step) * step;
    const Point before{m_content->x(), m_content->y()};
    m_content->setPosition(m_axis == Axis::Horizontal ? place : 0, m_axis == Axis::Horizontal ? 0 : place);
    if (before != Point{m_content->x(), m_content->y()})
        dispatch(SCROLL);
}

void Scroller::settle()
{
    if (m_momentum.isMoving() || m_finger || !isScrolling())
        return;
    m_frames.reset();
    m_turned = 0;
    dispatch(SCROLL_END);
}
