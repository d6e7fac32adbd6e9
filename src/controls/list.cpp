#include "controls/list.h"
#include "display/images.h"
#include "display/stage.h"

namespace {
constexpr float OVERHANG = 20; // a tile may reach this far out of its box, so it is put away that much later
}

void ListItem::setPressed(bool pressed)
{
    constexpr Colour Light = 0xFFD9A0;
    constexpr float Alpha = 0.12f;
    if (!m_light && !pressed)
        return;
    if (!m_light) {
        m_light = &add<Box>(0.f, 0.f, Light, Alpha);
        m_light->setTouchable(false);
    }
    const auto place = lightPlace();
    m_light->setPosition(place.x, place.y);
    m_light->setSize(place.width, place.height);
    m_light->setVisible(pressed);
}

Rectangle ListItem::lightPlace() const
{
    constexpr float Frame = 3;
    return {Frame, Frame, m_size.width - 2 * Frame, m_size.height - 2 * Frame};
}

List::List(Axis axis, ListLayout layout, Make make, Tiles tiles)
    : m_axis(axis)
    , m_layout(std::move(layout))
    , m_make(std::move(make))
    , m_tiles(tiles)
{
}

void List::build()
{
    m_scroller = &add<Scroller>(m_axis);
    m_scroller->on(SCROLL, lifetime(), [this] { invalidate(); });
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
}

void List::setCount(std::size_t count)
{
    const bool hadSelection = selected() >= 0;
    for (std::size_t i = count; i < m_shown.size(); ++i)
        if (m_shown[i])
            putAway(i);
    m_shown.resize(count);
    m_boxes.resize(count);
    m_selected.assign(count, false);
    refresh();
    if (hadSelection)
        dispatch(CHANGE);
}

void List::refresh()
{
    m_changed = true;
    endPress(); // the finger may lie on another item now
    invalidate();
}

void List::refresh(std::size_t index)
{
    if (tile(index))
        fill(index);
}

void List::fill(std::size_t index)
{
    m_shown[index]->show(index);
    m_shown[index]->setSelected(m_selected[index]);
}

void List::measure()
{
    m_scroller->setSize(m_size.width, m_size.height);
    takeSizes();
    const Size size = m_layout(m_boxes, m_size, m_scroller->position());
    m_scroller->setContentLength(m_scroller->along(size));
    showWhatIsSeen();
}

// Shows what has changed first, since a tile's size may depend on that.
void List::takeSizes()
{
    const bool changed = std::exchange(m_changed, false);
    if (changed)
        for (std::size_t i = 0; i < count(); ++i)
            if (m_shown[i])
                fill(i);
    if (m_tiles == Tiles::Reused && changed && count() > 0) {
        auto& first = tileFor(0);
        first.validate();
        m_itemSize = {first.width(), first.height()};
    }
    for (std::size_t i = 0; i < count(); ++i) {
        const Size size = m_tiles == Tiles::Reused ? m_itemSize : Size{tileFor(i).width(), tileFor(i).height()};
        m_boxes[i] = {0, 0, size.width, size.height};
    }
}

ListItem& List::tileFor(std::size_t index)
{
    auto*& tile = m_shown[index];
    if (tile)
        return *tile;
    if (m_free.empty()) {
        tile = &m_scroller->content().add(m_make());
        if (m_selection != Selection::None)
            tile->setHandCursor(true);
        if (m_tiles == Tiles::OnePerItem)
            tile->on(RESIZE, lifetime(), [this] { invalidate(); });
    } else {
        tile = m_free.back();
        m_free.pop_back();
        tile->setVisible(true);
    }
    fill(index);
    return *tile;
}

void List::putAway(std::size_t index)
{
    if (m_press && m_press->item == index) // the tile is scrolled away below the finger
        endPress();
    auto* tile = std::exchange(m_shown[index], nullptr);
    if (m_tiles == Tiles::OnePerItem) {
        tile->remove();
        return;
    }
    tile->setVisible(false);
    m_free.push_back(tile);
}

bool List::isSeen(const Rectangle& box) const
{
    const float from = m_scroller->position() - OVERHANG, to = m_scroller->position() + m_scroller->viewLength() + OVERHANG;
    const bool row = m_axis == Axis::Horizontal;
    return (row ? box.right() : box.bottom()) > from && (row ? box.x : box.y) < to;
}

void List::showWhatIsSeen()
{
    if (m_tiles == Tiles::Reused) // puts tiles away first, so that items which come into sight can use them
        for (std::size_t i = 0; i < count(); ++i)
            if (m_shown[i] && !isSeen(m_boxes[i]))
                putAway(i);
    for (std::size_t i = 0; i < count(); ++i) {
        const bool seen = isSeen(m_boxes[i]);
        if (seen)
            tileFor(i).setPosition(m_boxes[i].x, m_boxes[i].y);
        if (m_tiles == Tiles::OnePerItem)
            tileFor(i).setVisible(seen);
    }
}

float List::positionFor(std::size_t index)
{
    validate(); // the items may be new
    const bool row = m_axis == Axis::Horizontal;
    const auto& box = m_boxes[index];
    const float start = row ? box.x : box.y, end = row ? box.right() : box.bottom();
    // An item that is longer than the view shows its start.
    const float position = std::min(std::max(m_scroller->position(), end - m_scroller->viewLength()), start);
    return std::clamp(position, 0.f, m_scroller->end());
}

void List::reveal(std::size_t index)
{
    m_scroller->setPosition(positionFor(index));
}

int List::selected() const
{
    const auto found = std::find(m_selected.begin(), m_selected.end(), true);
    return found == m_selected.end() ? -1 : int(found - m_selected.begin());
}

void List::select(int index)
{
    if (choose(index))
        dispatch(CHANGE);
}

bool List::choose(int index)
{
    bool changed = false;
    for (std::size_t i = 0; i < count(); ++i) {
        const bool selected = int(i) == index;
        if (m_selected[i] == selected)
            continue;
        m_selected[i] = selected;
        changed = true;
        if (m_shown[i])
            m_shown[i]->setSelected(selected);
    }
    return changed;
}

// A tap begins and ends on the same tile. The scroller takes away the touches that drag. Only the first finger counts.
void List::onTouch(const TouchEvent& event)
{
    if (!m_press) {
        if (const auto* touch = event.find(TouchPhase::Began))
            if (const auto item = itemAt(*touch->target)) {
                m_press = {touch->id, *item};
                m_shown[*item]->setPressed(true);
            }
        return;
    }
    const auto* touch = event.find(m_press->touch);
    const auto item = m_press->item;
    const Node* under = touch && stage() ? stage()->hit(touch->position) : nullptr;
    // Once the finger drags, the scroller is the touch's target, and no item is.
    const bool isInside = under && itemAt(*touch->target) == item && itemAt(*under) == item;
    if (touch && touch->phase != TouchPhase::Ended)
        return m_shown[item]->setPressed(isInside);
    endPress();
    if (isInside)
        tap(item);
}

void List::endPress()
{
    if (const auto press = std::exchange(m_press, std::nullopt); press && tile(press->item))
        tile(press->item)->setPressed(false);
}

std::optional<std::size_t> List::itemAt(const Node& node) const
{
    for (std::size_t i = 0; i < count(); ++i)
        if (m_shown[i] && m_shown[i]->contains(node))
            return i;
    return std::nullopt;
}

void List::tap(std::size_t index)
{
    const bool selects = m_shown[index]->tapped();
    if (!selects || m_selection == Selection::None || index >= count()) // the tap may have made the list shorter
        return;
    if (m_selection == Selection::Single)
        return select(int(index));
    m_selected[index] = !m_selected[index];
    if (auto* shown = tile(index))
        shown->setSelected(m_selected[index]);
    dispatch(CHANGE);
}
