#pragma once
#include "kit/click_button.h"
#include "model/model.h"
#include "poker/footer/bet_choice.h"
#include "poker/footer/meter.h"

// The bet between two buttons that lower and raise it.
class BetStepper final : public Node {
public:
    BetStepper(const TableLook& look, float width)
        : m_look(look)
        , m_width(width)
        , m_choice(look.resources.model.player)
    {
    }
    BetChoice& choice() { return m_choice; }
    void press(int steps); // does what the buttons do, but without a sound
    void setEnabled(bool enabled);
    void setStake(std::int64_t stake); // shows the stake of a double-up in place of the bet; 0: shows the bet

private:
    void build() override;
    ClickButton& addButton(int steps);
    void show();

    const TableLook& m_look;
    float m_width;
    BetChoice m_choice;
    std::int64_t m_stake = 0;
    BetMeter* m_meter = nullptr;
    ClickButton *m_less = nullptr, *m_more = nullptr;
};
