#include "controls/slider.h"
#include "display/stage.h"

Slider::Slider(std::unique_ptr<Node> before, std::unique_ptr<Node> after, std::unique_ptr<Button> thumb)
    : m_madeBefore(std::move(before))
    , m_madeAfter(std::move(after))
    , m_madeThumb(std::move(thumb))
{
}

void Slider::build()
{
    m_before = &add(std::move(m_madeBefore));
    m_after = &add(std::move(m_madeAfter));
    m_thumb = &add(std::move(m_madeThumb));
    m_thumb->setTouchable(false); // the whole slider takes the touches: a thumb is easily missed
    m_thumb->setStaysDown(true);
    m_size = {m_before->width(), std::max(m_before->height(), m_thumb->height())};
    on(TOUCH, lifetime(), [this](const TouchEvent& event) { onTouch(event); });
    on(REMOVED_FROM_STAGE, lifetime(), [this] { letGo(); });
    invalidate();
}

void Slider::setValue(int value)
{
    value = std::clamp(value, 0, END);
    if (std::exchange(m_value, value) == value)
        return;
    invalidate();
    dispatch(CHANGE);
}

void Slider::measure()
{
    const float split = roundHalfUp(m_size.width * float(m_value) / END);
    const auto centred = [this](const Node& node) { return roundHalfUp((m_size.height - node.height()) / 2); };
    m_before->setVisible(split > 0);
    m_before->setWidth(split);
    m_after->setVisible(split < m_size.width);
    m_after->setWidth(m_size.width - split);
    m_before->setPosition(0, centred(*m_before));
    m_after->setPosition(split, centred(*m_after));
    m_thumb->setPosition(split - std::floor(m_thumb->width() / 2), centred(*m_thumb));
}

// The slider can be touched as far as the thumb reaches at both ends.
bool Slider::hits(Point own) const
{
    const float overhang = m_thumb->width() / 2;
    return Rectangle{-overhang, 0, m_size.width + 2 * overhang, m_size.height}.contains(own);
}

void Slider::onTouch(const TouchEvent& event)
{
    m_thumb->shareTouch(event, *this);
    const auto* touch = m_touch ? event.find(*m_touch) : event.find(TouchPhase::Began);
    if (!touch)
        return letGo();
    const float at = fromStage(touch->position).x;
    if (!m_touch) {
        const float centre = m_size.width * float(m_value) / END;
        const bool onThumb = std::abs(at - centre) <= m_thumb->width() / 2;
        m_grip = onThumb ? at - centre : 0; // beside the thumb: it jumps to the finger
        m_touch = touch->id;
        m_valueBefore = m_value;
    }
    if (m_size.width > 0)
        setValue(int(roundHalfUp((at - m_grip) / m_size.width * END)));
    if (touch->phase == TouchPhase::Ended)
        letGo();
}

void Slider::letGo()
{
    if (std::exchange(m_touch, std::nullopt) && m_value != m_valueBefore)
        dispatch(SETTLED);
}
