#include "account/account_choice.h"
#include "account/change_password_form.h"
#include "account/guest_notices.h"
#include "account/log_in_form.h"
#include "account/sign_up_form.h"
#include "account/text_keys.h"
#include "testing/game_app.h"
#include "testing/texts_fit.h"

namespace {
const struct Kind {
    std::string name;
    std::unique_ptr<Popup> (*make)(Resources& resources);
} SCREENS[]{
    {"choice",
        [](Resources& r) -> std::unique_ptr<Popup> { return Node::make<AccountChoice>(r, AccountChoice::Reason::First, true); }},
    {"log-in",
        [](Resources& r) -> std::unique_ptr<Popup> {
            auto form = Node::make<LogInForm>(r, Credentials{"ann@example.org", "ten letter"});
            form->errors().show(r.texts.get(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER));
            return form;
        }},
    {"sign-up",
        [](Resources& r) -> std::unique_ptr<Popup> {
            auto form = Node::make<SignUpForm>(r, SignUpForm::LogInLink::Shown);
            form->errors().show(r.texts.get(LoginMessage::FAILURE_NOLVAR_CREATE));
            return form;
        }},
    {"sign-up-guest",
        [](Resources& r) -> std::unique_ptr<Popup> {
            r.identity.setGuestAccount(true);
            return Node::make<SignUpForm>(
                r, SignUpForm::LogInLink::Shown, NewPlayer{"ann@example.org", "Ann", "Smith", "ten letter"});
        }},
    {"change-password",
        [](Resources& r) -> std::unique_ptr<Popup> {
            auto form = Node::make<ChangePasswordForm>(r);
            form->errors().show(r.texts.get(LoginMessage::NO_ANSWER));
            return form;
        }},
    {"password-changed", [](Resources& r) -> std::unique_ptr<Popup> { return Node::make<PasswordChanged>(r); }},
    {"first-guest", [](Resources& r) -> std::unique_ptr<Popup> { return firstGuestNotice(r, true, {}); }},
    {"lost-guest", [](Resources& r) -> std::unique_ptr<Popup> { return firstGuestNotice(r, false, {}); }},
    {"new-login", [](Resources& r) -> std::unique_ptr<Popup> { return newLoginNotice(r, "christopher.longfellow@example.org"); }},
    {"guest-warning", [](Resources& r) -> std::unique_ptr<Popup> { return Node::make<GuestWarning>(r); }},
    {"guest-warning-not-kept", [](Resources& r) -> std::unique_ptr<Popup> { return Node::make<GuestWarning>(r, false); }},
};
}

TEST_CASE("account: each screen as it looks, with texts that fit in every language")
{
    for (const auto form : {FormFactor::Phone, FormFactor::Tablet}) {
        GameApp game(form);
        for (const auto& kind : SCREENS) {
            CAPTURE(kind.name);
            auto& screen = game.windows.add(kind.make(game.resources));
            game.frames(2);
            const std::string device = form == FormFactor::Phone ? "phone" : "tablet";
            CHECK(game.platform->picture().save("build/pictures/account-" + std::string(kind.name) + "-" + device + ".png"));
            screen.remove();
        }
        for (const auto& language : LANGUAGES) {
            CAPTURE(language);
            game.loadTexts(language);
            for (const auto& kind : SCREENS) {
                CAPTURE(kind.name);
                auto& screen = game.windows.add(kind.make(game.resources));
                game.stage.validate();
                checkTextsFit(screen);
                screen.remove();
            }
        }
    }
}
