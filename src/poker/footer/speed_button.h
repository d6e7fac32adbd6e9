#pragma once
#include "kit/click_button.h"
#include "poker/table_look.h"

// Shows how fast the cards turn, as one to three lit arrows. Each press changes to the next speed, also while a hand is played.
class SpeedButton final : public ClickButton {
public:
    explicit SpeedButton(const TableLook& look);

private:
    void build() override;
    void change();
    void show();

    const TableLook& m_look;
    std::array<std::array<Node*, 2>, 3> m_arrows{}; // two pictures of each arrow: unlit and lit
};
