#include "store/purchase/payment_dialog.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/text_keys.h"
#include "store/control_theme.h"
#include "store/text_keys.h"
#include <cmath>

PaymentDialog::PaymentDialog(Resources& resources, double price, std::int64_t credits)
    : Question(resources,
        {.title = resources.texts.get(PaymentMessage::TITLE),
            .text = (credits > 0 ? moneyText(credits) + "\n" : "")
                + resources.texts.get(PaymentMessage::TEXT, {{std::string(Placeholder::ACTUAL_PRICE), priceText(price)}})},
        {.first = {.text = resources.texts.get(GeneralUIMessage::BUTTON_CANCEL),
             .act = [this] { answer(Billing::Outcome::Cancelled); },
             .isBack = true},
            .second = {.text = resources.texts.get(PaymentMessage::BUY),
                .act = [this] { answer(Billing::Outcome::Bought); },
                .staysOpen = true}},
        {.window = resources.pick(Size{700, 400}, Size{700, 460}, Size{440, 280}),
            .isAlwaysWindow = true,
            .stripe = PopupSetup::Stripe::Always})
{
}

void PaymentDialog::build()
{
    Question::build();
    const float small = m_resources.pick(style().textSize - 8, style().textSize - 8, 12.f);
    auto& fail
        = contents().add(linkButton(m_resources, m_resources.texts.get(PaymentMessage::FAIL), plainText(small), textWidth()));
    fail.validate();
    fail.setPosition(roundHalfUp((size().width - fail.width()) / 2), size().height - fail.height() - PADDING);
    fail.on(TRIGGERED, lifetime(), [this] {
        answer(Billing::Outcome::Failed);
        closeUnlessBusy();
    });
    m_fail = &fail;
}

void PaymentDialog::setBusy(bool busy)
{
    Question::setBusy(busy);
    m_fail->setEnabled(!busy);
}
