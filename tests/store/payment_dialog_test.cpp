#include "kit/windows.h"
#include "store/purchase/payment_dialog.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"

TEST_CASE("store: the practice shop asks as a device does, in every language, and is answered once")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet, FormFactor::Web}) {
        GameApp game(form);
        const auto open = [&] { return game.windows.open(Node::make<PaymentDialog>(game.resources, 14.99, 12'000'000)); };
        auto dialog = open();
        game.frames(30);
        CHECK(game.platform->picture().save("build/pictures/payment-dialog-" + std::string(layoutName(form)) + ".png"));
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            dialog.close();
            game.loadTexts(language);
            dialog = open();
            game.stage.validate();
            checkTextsFit(*dialog);
        }
        dialog.close();
        game.loadTexts("en");
        using enum Billing::Outcome;
        const std::pair<Billing::Outcome, std::function<void()>> wishes[]{
            {Bought, [&] { game.person.press("Buy"); }},
            {Cancelled, [&] { game.person.press("Cancel"); }},
            {Cancelled, [&] { game.platform->back(); }},
            {Failed, [&] { game.person.press("See a payment fail"); }},
        };
        for (const auto& [outcome, wish] : wishes) {
            std::vector<Billing::Outcome> answers;
            dialog = open();
            dialog->on(PaymentDialog::ANSWERED, game.stage.lifetime(), [&](auto answer) { answers.push_back(answer); });
            game.frames(30);
            wish();
            CHECK(answers == std::vector{outcome});
            CHECK(bool(dialog) == (outcome == Bought)); // he sees it until he has paid
            if (dialog)
                game.person.press("See a payment fail"); // too late
            CHECK(answers.size() == 1);
            dialog.close();
        }
    }
}
