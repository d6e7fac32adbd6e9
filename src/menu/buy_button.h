#pragma once
#include "kit/balance_text.h"
#include "kit/click_button.h"

// The way to the store, in the header: a coin, which stands half outside on the left, a word, which tells of a sale, and the
// player's balance.
class BuyButton final : public ClickButton {
public:
    using ClickButton::ClickButton;
    BalanceText& balance() const { return *m_balance; }

private:
    void build() override;
    Rectangle skinBox(Look look) const override;

    BalanceText* m_balance = nullptr;
};
