#include "poker/paytable/payout.h"
#include "display/label.h"
#include "model/model.h"

void Payout::build()
{
    m_label = &add<Label>(m_look.resources.fonts, m_format);
    if (m_digitShape && Paylines::hasBonus(m_row))
        m_digits = &add<BonusDigits>(m_look, *m_digitShape);
}

void Payout::setBet(std::int64_t bet)
{
    const auto& bets = m_look.resources.model.player.vpBetMultipliers();
    // -1 is no bet: while the bets are not known yet, none of them counts as the highest.
    const bool isBonus = m_paylines.paysBonus(m_row, bet, bets.empty() ? -1 : bets.back());
    const auto text = isBonus ? Paylines::bonus(m_row, bet) : Paylines::payout(m_row, bet);
    if (m_digits)
        m_digits->setText(isBonus ? text : "");

    m_label->setColour(isBonus ? m_look.colours.colour("PaytableBonusText") : m_format.colour);
    m_label->setText(text);
    m_label->setVisible(!isBonus || !m_digits);
    m_label->validate();
    m_label->setPosition(roundHalfUp(-m_label->width()), roundHalfUp(-m_label->height() / 2));
}

float Payout::width() const
{
    return m_label->isVisible() ? -m_label->x() : m_digits->width();
}
