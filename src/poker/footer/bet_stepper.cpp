#include "poker/footer/bet_stepper.h"
#include "poker/footer/footer_style.h"
#include "poker/table_art_names.h"
#include "poker/table_sounds.h"
#include "sound/audio_manager.h"

void BetStepper::build()
{
    m_less = &addButton(-1);
    m_more = &addButton(1);
    const float side = m_less->width();
    m_meter = &insert(make<BetMeter>(m_look, m_width - 2 * side), 0); // behind the buttons, so that its shadow is not on them
    m_meter->setX(side);
    m_more->setScale(-1, 1); // the same picture, mirrored
    m_more->setX(m_width);
    m_choice.on(BetChoice::CHANGED, lifetime(), [this](BetChoice::Heard heard) {
        if (heard == BetChoice::Heard::Yes)
            m_look.resources.audio.play(TableSound::CHANGE_BET);
        show();
    });
    show();
}

ClickButton& BetStepper::addButton(int steps)
{
    auto& button = add<ClickButton>(m_look.resources, TableSound::CHANGE_BET);
    button.setPanel(TableArt::BUTTON_STEPPER_DEFAULT);
    button.setSkin(Look::Disabled, panel(m_look.resources, TableArt::BUTTON_STEPPER_DISABLED, 5));
    castShadow(m_look, button);
    button.on(TRIGGERED, lifetime(), [this, steps] { m_choice.step(steps); });
    return button;
}

void BetStepper::show()
{
    m_meter->setAmount(m_stake > 0 ? m_stake : m_choice.bet());
    m_meter->setHighest(m_choice.isHighest() && m_choice.bet() > 0);
    m_less->setEnabled(m_choice.isEnabled() && !m_choice.isLowest());
    m_more->setEnabled(m_choice.isEnabled() && !m_choice.isHighest());
}

void BetStepper::press(int steps)
{
    if ((steps < 0 ? m_less : m_more)->isEnabled())
        m_choice.step(steps);
}

void BetStepper::setEnabled(bool enabled)
{
    if (enabled == m_choice.isEnabled())
        return;
    m_choice.setEnabled(enabled);
    show();
}

void BetStepper::setStake(std::int64_t stake)
{
    if (std::exchange(m_stake, stake) != stake)
        show();
}
