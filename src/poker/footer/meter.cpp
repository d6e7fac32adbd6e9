#include "poker/footer/meter.h"
#include "core/numbers.h"
#include "display/filters.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "poker/footer/footer_style.h"
#include "poker/table_art_names.h"

void Meter::build()
{
    setTouchable(false);
    m_box = &add(panel(m_look.resources, TableArt::METER_BOX, 5));
    m_box->setWidth(m_width);
    const float fontSize = m_look.resources.pick(36.f, 36.f, 20.f);
    m_text = &add(makeText({m_width - PADDING, m_box->height()}, boldText(fontSize)));
    m_text->setX(PADDING / 2);
    castShadow(m_look, *m_box);
}

std::unique_ptr<TextBox> Meter::makeText(Size box, TextFormat format) const
{
    return make<TextBox>(m_look.resources, box, std::move(format));
}

void Meter::setAmount(std::int64_t hundredths)
{
    m_text->setText(moneyText(hundredths));
}

void BetMeter::build()
{
    Meter::build();
    m_glow = &insert(picture(m_look.resources, TableArt::BET_MAX_GLOW), 1); // between the box and the text
    m_glow->setVisible(false);
    m_look.resources.skin.on(RESKIN, lifetime(), [this] { colour(); });
    colour();
}

void BetMeter::colour()
{
    const auto colour = m_look.colours.colour("MaxBetGlow");
    m_glow->setTint(colour);
    // The size of the glow differs between themes.
    m_glow->setPosition(
        roundHalfUp((m_box->width() - m_glow->width()) / 2), roundHalfUp((m_box->height() - m_glow->height()) / 2));
    m_text->setEffect(m_pulse ? glow(colour) : nullptr);
}

void BetMeter::setHighest(bool highest)
{
    if (highest == m_pulse.has_value())
        return;
    m_glow->setVisible(highest);
    m_pulse.reset();
    if (highest)
        m_look.resources.stage.motion().tween(m_pulse.emplace(), {.seconds = 1, .yoyo = true, .endless = true}, 0, 1,
            [this](float alpha) { m_glow->setAlpha(alpha); });
    colour();
}
