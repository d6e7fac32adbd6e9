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
    m_cover->on(BACK, lifetime(), [this] { // While the last drawer closes, this keeps the key from the contents.
        const auto open = std::find_if(SIDES.begin(), SIDES.end(), [this](Side side) { return isOpen(side); });
        if (open != SIDES.end())
            toggle(*open);
    });
    on(ADDED_TO_STAGE, lifetime(), [this] {
        if (m_size == Size{})
            resize(stage()->stageSize());
    });
}

void Drawers::takeDrawer(Side side, Node& drawer)
{
    if (auto* former = this->drawer(side))
        former->remove();
    drawer.on(REMOVED_FROM_STAGE, lifetime(), [this] { invalidate(); }); // the dimming ends with the drawer
    auto& slot = m_slots[int(side)];
    slot.node = &drawer;
    slot.alive = drawer.lifetime().watch();
    slot.open = false;
    slot.shown = 0;
    slot.slide.reset();
    invalidate();
}

bool Drawers::isAnyOpen() const
{
    return std::any_of(SIDES.begin(), SIDES.end(), [this](Side side) { return isOpen(side); });
}

void Drawers::toggle(Side side)
{
    auto& slot = m_slots[int(side)];
    if (!drawer(side))
        return;
    slot.open = !slot.open;
    slot.node->setTouchable(slot.open); // a double tap on what closes the drawer counts once
    const float end = slot.open ? 1 : 0;
    slot.slide.emplace();
    const auto step = [this, &slot](float shown) {
        slot.shown = shown;
        invalidate();
    };
    const auto finish = [this, side] {
        const bool closed = !isOpen(side); // asked first, since a listener may open the drawer again
        dispatch(DRAWER_END, side);
        if (closed)
            dispatch(CLOSE);
    };
    if (!stage()) {
        step(end);
        finish();
        return;
    }
    // While the stage dissolves, its old picture still shows the drawer, and takes it away as it fades.
    const bool dissolves = !slot.open && stage()->isDissolving();
    const double seconds = dissolves ? 0 : SECONDS * std::abs(end - slot.shown);
    stage()->motion().tween(*slot.slide, {.seconds = seconds, .ease = Ease::Out}, slot.shown, end, step, finish);
}

void Drawers::measure()
{
    float most = 0;
    for (const auto side : SIDES) {
        auto* node = drawer(side);
        if (!node)
            continue;
        const float shown = m_slots[int(side)].shown, width = node->width(), height = node->height();
        Point place;
        switch (side) {
        case Side::Left:
            place.x = width * (shown - 1);
            break;
        case Side::Right:
            place.x = m_size.width - width * shown;
            break;
        case Side::Top:
            place.y = height * (shown - 1);
            break;
        case Side::Bottom:
            place.y = m_size.height - height * shown;
            break;
        }
        node->setVisible(shown > 0);
        node->setPosition(place.x, place.y);
        most = std::max(most, shown);
    }
    m_cover->setSize(m_size.width, m_size.height);
    m_cover->setAlpha(DIMMED * most);
    m_cover->setVisible(most > 0);
    m_cover->setTouchable(isAnyOpen());
}
