#include "controls/button.h"
#include "controls/layouts.h"
#include "display/motion.h"
#include "display/stage.h"
#include <cmath>

namespace {
Size sizeOf(const Node* node)
{
    return node ? Size{node->width(), node->height()} : Size{};
}
}

Button::Button() = default;
Button::~Button() = default;

void Button::build()
{
    setHandCursor(true);
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { shareTouch(event, *this); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] { release(); });
}

void Button::replace(Nodes& nodes, Look look, Node& node)
{
    if (nodes[int(look)])
        nodes[int(look)]->remove();
    nodes[int(look)] = &node;
    if (&nodes == &m_skins && look == Look::Up) {
        m_skinSize = sizeOf(&node);
        // Known at once, so that owners can lay out before the first frame.
        resize({m_fixedWidth.value_or(m_skinSize.width), m_fixedHeight.value_or(m_skinSize.height)});
    }
    refresh();
}

Label& Button::setLabel(std::unique_ptr<Label> label)
{
    if (m_label)
        m_label->remove();
    m_label = &add(std::move(label));
    m_formats[int(Look::Up)] = m_label->format();
    m_label->on(RESIZE, lifetime(), [this] { invalidate(); });
    refresh();
    return *m_label;
}

void Button::setLabelFormat(Look look, TextFormat format)
{
    m_formats[int(look)] = std::move(format);
    refresh();
}

void Button::setLayout(const ButtonLayout& layout)
{
    m_layout = layout;
    invalidate();
}

void Button::setWidth(float width)
{
    m_fixedWidth = width;
    Control::setWidth(width);
}

void Button::setHeight(float height)
{
    m_fixedHeight = height;
    Control::setHeight(height);
}

void Button::setMinSize(Size size)
{
    m_min = size;
    invalidate();
}

void Button::setMaxSize(Size size)
{
    m_max = size;
    invalidate();
}

void Button::setEnabled(bool enabled)
{
    if (enabled == isEnabled())
        return;
    release();
    setHandCursor(enabled);
    setState(enabled ? ButtonState::Up : ButtonState::Disabled);
}

void Button::setSelected(bool selected)
{
    if (std::exchange(m_selected, selected) != selected)
        refresh();
}

void Button::setState(ButtonState state)
{
    if (std::exchange(m_state, state) != state)
        refresh();
}

template <class T> const T* Button::current(const std::array<T, LOOKS>& all) const
{
    const bool down = m_state == ButtonState::Down;
    if (m_state == ButtonState::Disabled && all[int(Look::Disabled)])
        return &all[int(Look::Disabled)];
    if (m_selected && down && all[int(Look::SelectedDown)])
        return &all[int(Look::SelectedDown)];
    if (m_selected && all[int(Look::Selected)])
        return &all[int(Look::Selected)];
    if (down && all[int(Look::Down)])
        return &all[int(Look::Down)];
    if (m_state == ButtonState::Hover && all[int(Look::Hover)])
        return &all[int(Look::Hover)];
    return &all[int(Look::Up)];
}

void Button::refresh()
{
    for (auto* nodes : {&m_skins, &m_icons}) {
        const Node* shown = *current(*nodes);
        for (auto* node : *nodes)
            if (node)
                node->setVisible(node == shown);
    }
    if (const auto& format = *current(m_formats); m_label && format)
        m_label->setFormat(*format);
    placeSkin();
    invalidate();
    dispatch(REFRESH_SKIN);
}

void Button::placeSkin()
{
    const auto* skin = current(m_skins);
    if (!*skin)
        return;
    const auto look = Look(skin - m_skins.data()); // the skins are in the order of the looks
    const auto box = skinBox(look);
    (*skin)->setPosition(box.x, box.y);
    (*skin)->setSize(box.width, box.height);
}

Rectangle Button::skinBox(Look look) const
{
    if (look != Look::Down && look != Look::SelectedDown)
        return {0, 0, m_size.width, m_size.height};
    const float width = roundHalfUp(m_size.width * DOWN_SKIN_SCALE), height = roundHalfUp(m_size.height * DOWN_SKIN_SCALE);
    return {roundHalfUp((m_size.width - width) / 2), roundHalfUp((m_size.height - height) / 2), width, height};
}

void Button::measure()
{
    if (m_label)
        m_label->setScale(1); // shrinkLabel() may have changed it
    // The size goes by the Up icon, so that a larger one for the pressed state does not move the edges.
    if (!m_fixedWidth || !m_fixedHeight) {
        const Size content = contentSize(m_layout.icon == IconPlace::Free ? nullptr : icon(Look::Up));
        const float width = std::clamp(std::max(m_skinSize.width, content.width), m_min.width, m_max.width);
        const float height = std::clamp(std::max(m_skinSize.height, content.height), m_min.height, m_max.height);
        m_size = {m_fixedWidth.value_or(width), m_fixedHeight.value_or(height)};
    }
    placeSkin();
    placeContents(m_layout.icon == IconPlace::Free ? nullptr : *current(m_icons));
}

Size Button::contentSize(const Node* icon) const
{
    const Node* label = m_label && !m_label->text().empty() ? m_label : nullptr;
    const Size iconSize = sizeOf(icon), labelSize = sizeOf(label);
    const float gap = icon && label && std::isfinite(m_layout.gap) ? m_layout.gap : 0;
    const bool stacked = m_layout.icon == IconPlace::Top;
    return {m_layout.left + m_layout.right
            + (stacked ? std::max(iconSize.width, labelSize.width) : iconSize.width + gap + labelSize.width),
        m_layout.top + m_layout.bottom
            + (stacked ? iconSize.height + gap + labelSize.height : std::max(iconSize.height, labelSize.height))};
}

// Less than a pixel too much does not count: shrinking for it would make texts of equal size look different.
void Button::shrinkLabel(float room)
{
    if (const float width = std::floor(m_label->width()); width > room)
        m_label->setScale(std::max(room, 0.f) / width);
}

void Button::placeContents(Node* icon)
{
    const bool stacked = m_layout.icon == IconPlace::Top;
    const Size room{m_size.width - m_layout.left - m_layout.right, m_size.height - m_layout.top - m_layout.bottom};
    Node* label = m_label && !m_label->text().empty() ? m_label : nullptr;
    const Size iconSize = sizeOf(icon);
    float gap = icon && label ? m_layout.gap : 0;
    if (label)
        shrinkLabel(room.width - (stacked ? 0 : iconSize.width + (std::isfinite(gap) ? gap : 0)));
    const Size labelSize = sizeOf(label);

    const float free = stacked ? room.height - iconSize.height - labelSize.height : room.width - iconSize.width - labelSize.width;
    if (!std::isfinite(gap))
        gap = std::max(free, 0.f);
    const int across = int(m_layout.align), down = int(m_layout.verticalAlign);
    const float start = startOf(free - gap, stacked ? down : across);
    const auto place = [&](Node* node, Size size, float along) {
        if (!node)
            return;
        const float x = stacked ? startOf(room.width - size.width, across) : along;
        const float y = stacked ? along : startOf(room.height - size.height, down);
        node->setPosition(m_layout.left + x, m_layout.top + y);
    };
    place(icon, iconSize, start);
    place(label, labelSize, start + gap + (stacked ? iconSize.height : iconSize.width));
}

void Button::shareTouch(const TouchEvent& event, Node& source)
{
    if (!isEnabled())
        return;
    const auto find = [&](auto test) {
        const auto found = std::find_if(event.touches.begin(), event.touches.end(),
            [&](const Touch& touch) { return source.contains(*touch.target) && test(touch); });
        return found == event.touches.end() ? nullptr : &*found;
    };
    if (!m_touch) {
        if (const auto* touch = find([](const Touch& t) { return t.phase == TouchPhase::Began; }))
            press(*touch);
        else
            setState(find([](const Touch& t) { return t.phase == TouchPhase::Hover; }) ? ButtonState::Hover : ButtonState::Up);
        return;
    }
    const auto* touch = find([this](const Touch& t) { return t.id == *m_touch; });
    if (!touch) { // something else has taken the touch over, such as a list that is dragged
        release();
        return;
    }
    const Node* under = stage() ? stage()->hit(touch->position) : nullptr;
    const bool inside = under && source.contains(*under);
    if (touch->phase == TouchPhase::Moved) {
        setState(inside || m_staysDown ? ButtonState::Down : ButtonState::Up);
    } else if (touch->phase == TouchPhase::Ended) {
        const bool wasLong = m_longPress > 0 && !m_untilLong;
        release();
        if (inside && !wasLong)
            dispatch(TRIGGERED);
    }
}

void Button::press(const Touch& touch)
{
    m_touch = touch.id;
    setState(ButtonState::Down);
    if (m_longPress > 0 && stage()) {
        m_untilLong.emplace();
        stage()->motion().after(m_longPress, *m_untilLong, [this] {
            m_untilLong.reset();
            if (m_state == ButtonState::Down) // not while the finger is outside
                dispatch(LONG_PRESS);
        });
    }
}

void Button::release()
{
    m_touch.reset();
    m_untilLong.reset();
    if (isEnabled())
        setState(ButtonState::Up);
}
