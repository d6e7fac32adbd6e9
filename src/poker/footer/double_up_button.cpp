#include "poker/footer/double_up_button.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"
#include "poker/colours.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"
#include <cmath>

void DoubleUpButton::build()
{
    ClickButton::build();
    const Insets edges
        = m_resources.pick(Insets{49, 36, 8, 6}, Insets{49, 36, 8, 6}, Insets{29, 18, 4, 4}); // an emblem fills the left edge
    for (const auto look : {Look::Up, Look::Down})
        setSkin(look, panel(m_resources, TableArt::BUTTON_DOUBLE_UP, edges));
    setWidth(m_wantedWidth);
    m_outline = &add(panel(m_resources, TableArt::BUTTON_DOUBLE_UP_OUTLINE, 10));
    m_outline->setTouchable(false);

    const auto text = [this](std::string_view key) { return m_resources.texts.get(key); };
    const float width = m_wantedWidth, gap = 5;
    const auto pick = [this](float phone, float web) { return m_resources.pick(phone, phone, web); };
    m_lines[0] = &addText({0, pick(-20, -30), width, pick(40, 35)}, pick(24, 18), VerticalAlign::Bottom,
        text(MeterPanelMessage::LABEL_DOUBLE_UP_1));
    m_lines[1] = &addText({gap, pick(13, 0) + gap, width - 2 * gap, pick(30, 20) - gap}, pick(14, 10), VerticalAlign::Top,
        text(MeterPanelMessage::LABEL_DOUBLE_UP_2));
    const Rectangle middle{edges.left, edges.top, width - edges.left - edges.right, height() - edges.top - edges.bottom};
    const float upper = std::trunc(0.35f * middle.height), lower = std::trunc(0.65f * middle.height);
    addText(
        {middle.x, middle.y, middle.width, upper}, 16, VerticalAlign::Bottom, text(MeterPanelMessage::LABEL_DOUBLE_UP_INNER_1));
    m_amount = &addText({middle.x, middle.bottom() - lower, middle.width, lower}, 36, VerticalAlign::Top, {});

    on(REFRESH_SKIN, lifetime(), [this] { placeOutline(); });
    m_resources.skin.on(RESKIN, lifetime(), [this] { colour(); });
    placeOutline();
    colour();
    setVisible(false);
}

TextBox& DoubleUpButton::addText(Rectangle place, float fontSize, VerticalAlign align, std::string text)
{
    auto& box = add<TextBox>(m_resources, Size{place.width, place.height}, boldText(fontSize), std::move(text));
    box.setPosition(place.x, place.y);
    box.setVerticalAlign(align);
    box.setTouchable(false);
    return box;
}

void DoubleUpButton::placeOutline()
{
    const auto box = skinBox(state() == ButtonState::Down ? Look::Down : Look::Up);
    m_outline->setPosition(box.x, box.y);
    m_outline->setSize(box.width, box.height);
}

void DoubleUpButton::colour()
{
    const auto& colours = m_look.colours;
    for (auto* line : m_lines) {
        line->label().setColour(colours.colour("FooterButtonText"));
        line->setEffect(glow(colours.colour("DoubleUpFilteredOutline"), 1, 6, 12));
    }
    m_amount->label().setColour(colours.colour("DoubleUpNumber"));
    if (m_pulse)
        pulse();
}

void DoubleUpButton::pulse()
{
    const auto from = m_look.colours.colour("DoubleUpColor1"), to = m_look.colours.colour("DoubleUpColor2");
    m_resources.stage.motion().tween(m_pulse.emplace(), {.seconds = 0.35, .yoyo = true, .endless = true}, 0, 1,
        [this, from, to](float part) { m_outline->setTint(blend(from, to, part)); });
}

void DoubleUpButton::setOffered(bool offered)
{
    if (offered == m_pulse.has_value())
        return;
    setVisible(offered);
    if (!offered)
        return m_pulse.reset();
    m_resources.stage.ignorePresses(*this); // it may appear just below a finger, and would risk the win
    pulse();
}

void DoubleUpButton::setAmount(std::int64_t hundredths)
{
    m_amount->setText(m_resources.texts.get(
        MeterPanelMessage::LABEL_DOUBLE_UP_INNER_2, {{std::string(Placeholder::DOUBLE_WIN), moneyText(hundredths)}}));
}
