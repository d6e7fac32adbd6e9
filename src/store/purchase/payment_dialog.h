#pragma once
#include "kit/question.h"
#include "platform/billing.h"

// Whether the player buys. So that one can see what happens then, a payment may also fail. Who has agreed to pay sees it, busy,
// until somebody closes it.
class PaymentDialog final : public Question {
public:
    static constexpr EventType<Billing::Outcome> ANSWERED{"answered"}; // once, when he presses a button

    PaymentDialog(Resources& resources, double price);
    void setBusy(bool busy) override;

private:
    void build() override;
    void answer(Billing::Outcome outcome) { dispatch(ANSWERED, outcome); }

    Button* m_fail = nullptr;
};
