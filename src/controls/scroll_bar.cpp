#include "controls/scroll_bar.h"
#include "display/motion.h"
#include "display/stage.h"

namespace {
constexpr double PATIENCE = 0.5; // seconds for which a bar can still be taken when nothing moves any more
}

ScrollBar::ScrollBar(Scroller& scroller, std::unique_ptr<Node> thumb, BarShows shows)
    : m_scroller(scroller)
    , m_made(std::move(thumb))
    , m_shows(shows)
{
}

void ScrollBar::build()
{
    m_thumb = &add(std::move(m_made));
    m_shortest = m_scroller.along(Size{m_thumb->width(), m_thumb->height()});
    m_thumb->on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    m_scroller.on(SCROLL, lifetime(), [this] { invalidate(); });
    m_scroller.on(RESIZE, lifetime(), [this] { invalidate(); });
    if (m_shows == BarShows::WhileScrolling) {
        setAlpha(0);
        setTouchable(false);
        m_scroller.on(SCROLL_START, lifetime(), [this] { fade(1, 0); });
        m_scroller.on(SCROLL_END, lifetime(), [this] { rest(); });
    }
    invalidate();
}

// A bar that has faded out must not take the touches of what lies below.
void ScrollBar::fade(float to, double delay)
{
    m_fade.emplace();
    if (m_shows == BarShows::Always || !stage())
        return;
    const auto step = [this](float value) {
        setAlpha(value);
        setTouchable(value > 0);
    };
    stage()->motion().tween(*m_fade, {.seconds = 0.15, .delay = delay}, alpha(), to, step, [this] { rest(); });
}

// Lets a bar that nobody needs any more fade out. One that still fades in does that first, since the wheel moves the contents at
// once.
void ScrollBar::rest()
{
    if (alpha() == 1 && !m_grip && !m_scroller.isScrolling())
        fade(0, PATIENCE);
}

void ScrollBar::measure()
{
    const float view = m_scroller.viewLength(), length = m_scroller.contentLength(), end = m_scroller.end();
    m_thumb->setVisible(end > 0);
    if (end <= 0)
        return;
    // The thumb takes the same share of the bar as the view does of the contents.
    m_thumbLength = std::min(std::max(m_shortest, roundHalfUp(view * view / length)), view);
    const float place = roundHalfUp(std::clamp(m_scroller.position() / end, 0.f, 1.f) * track());
    if (m_scroller.axis() == Axis::Vertical) {
        m_thumb->setHeight(m_thumbLength);
        m_thumb->setPosition(0, place);
        setPosition(m_scroller.x() + m_scroller.width() - m_thumb->width(), m_scroller.y());
    } else {
        m_thumb->setWidth(m_thumbLength);
        m_thumb->setPosition(place, 0);
        setPosition(m_scroller.x(), m_scroller.y() + m_scroller.height() - m_thumb->height());
    }
}

void ScrollBar::onTouch(const TouchEvent& event)
{
    if (!m_grip) {
        if (const auto* touch = event.find(TouchPhase::Began)) {
            if (m_scroller.axis() == Axis::Vertical)
                stage()->keepPageFromScrolling();
            m_grip = {touch->id, m_scroller.along(fromStage(touch->position)), m_scroller.position()};
            fade(1, 0);
        }
        return;
    }
    const auto* touch = event.find(m_grip->touch);
    if (!touch || touch->phase == TouchPhase::Ended) {
        m_grip.reset();
        return rest();
    }
    const float way = m_scroller.along(fromStage(touch->position)) - m_grip->at;
    if (track() > 0)
        m_scroller.setPosition(std::clamp(m_grip->position + way * m_scroller.end() / track(), 0.f, m_scroller.end()));
}
