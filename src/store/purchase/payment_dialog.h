#pragma once
#include "kit/question.h"
#include "platform/billing.h"

// Whether the player buys. So that one can see what happens then, a payment may also fail.
class PaymentDialog final : public Question {
public:
    static constexpr EventType<Billing::Outcome> ANSWERED{"answered"}; // once, just before it closes

    PaymentDialog(Resources& resources, double price);

private:
    void build() override;
    void answer(Billing::Outcome outcome) { dispatch(ANSWERED, outcome); }
};
