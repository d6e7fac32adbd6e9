#include "controls/drawers.h"
#include "display/images.h"
#include "display/motion.h"
#include "display/stage.h"

namespace {
constexpr double SECONDS = 0.25; // for a whole drawer
constexpr float DIMMED = 0.6f;
constexpr std::array SIDES{Side::Left, Side::Right, Side::Top, Side::Bottom};
}

void Drawers::build()
{
    m_cover = &add<Box>(0.f, 0.f, 0u);
    m_cover->setVisible(false);
    m_cover->on(TOUCH, lifetime(), [this](const TouchEvent& event) {
        if (event.find(TouchPhase::Ended))
            for (const auto side : SIDES)
                if (isOpen(side))
                    toggle(side);
    });
    on(ADDED_TO_STAGE, lifetime(), [this] {
        if (m_size == Size{})
            resize(stage()->stageSize());
    });
}

void Drawers::hold(Side side, Node* drawer)
{
    auto& slot = m_slots[int(side)];
    if (slot.node)
        slot.node->remove();
    slot.node = drawer;
    slot.open = false;
    slot.shown = 0;
    slot.slide.reset();
    invalidate();
}

bool Drawers::isAnyOpen() const
{
    return std::any_of(m_slots.begin(), m_slots.end(), [](const Slot& slot) { return slot.open; });
}

void Drawers::toggle(Side side)
{
    auto& slot = m_slots[int(side)];
    if (!slot.node)
        return;
    slot.open = !slot.open;
    const float end = slot.open ? 1 : 0;
    slot.slide.emplace();
    const auto finish = [this, side] {
        const bool closed = !isOpen(side);
        dispatch(DRAWER_END, side);
        if (closed)
            dispatch(CLOSE);
    };
    if (!stage()) {
        step(side, end);
        finish();
        return;
    }
    const double seconds = SECONDS * std::abs(end - slot.shown);
    stage()->motion().tween(
        *slot.slide, {.seconds = seconds, .ease = Ease::Out}, slot.shown, end, [this, side](float shown) { step(side, shown); },
        finish);
}

void Drawers::step(Side side, float shown)
{
    m_slots[int(side)].shown = shown;
    invalidate();
    dispatch(DRAWER_STEP, side);
}

void Drawers::measure()
{
    float most = 0;
    for (const auto side : SIDES) {
        const auto& slot = m_slots[int(side)];
        if (!slot.node)
            continue;
        const float width = slot.node->width(), height = slot.node->height(), hidden = 1 - slot.shown;
        slot.node->setVisible(slot.shown > 0);
        slot.node->setPosition(side == Side::Right ? m_size.width - width * slot.shown
                : side == Side::Left               ? -width * hidden
                                                   : 0,
            side == Side::Bottom    ? m_size.height - height * slot.shown
                : side == Side::Top ? -height * hidden
                                    : 0);
        most = std::max(most, slot.shown);
    }
    m_cover->setSize(m_size.width, m_size.height);
    m_cover->setAlpha(DIMMED * most);
    m_cover->setVisible(most > 0);
    m_cover->setTouchable(isAnyOpen());
}
