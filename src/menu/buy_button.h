#pragma once
#include "kit/balance_text.h"
#include "kit/click_button.h"

// The button in the header that leads to the store. It has a coin, half of which lies outside on the left, a word that also
// tells of a sale, and the balance.
class BuyButton final : public ClickButton {
public:
    using ClickButton::ClickButton;
    BalanceText& balance() const { return *m_balance; }

private:
    void build() override;
    Rectangle skinBox(Look look) const override;

    BalanceText* m_balance = nullptr;
};
