#pragma once
#include "kit/question.h"
#include "platform/billing.h"

// Asks whether the player buys. A third button lets the payment fail, to see what happens then. When the player has agreed to
// pay, the dialog stays, busy, until its owner closes it.
class PaymentDialog final : public Question {
public:
    static constexpr EventType<Billing::Outcome> ANSWERED{"answered"}; // once, when he presses a button

    PaymentDialog(Resources& resources, double price, std::int64_t credits); // `credits` in hundredths; 0: not known
    void setBusy(bool busy) override;

private:
    void build() override;
    void answer(Billing::Outcome outcome) { dispatch(ANSWERED, outcome); }

    Button* m_fail = nullptr;
};
