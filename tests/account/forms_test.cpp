#include "account/log_in_form.h"
#include "account/sign_up_form.h"
#include "testing/game_app.h"

namespace {
constexpr int TAB = 9, RETURN = 13;
}

TEST_CASE("account: Return leads from field to field and sends the form, which says what keeps it from that")
{
    GameApp game;
    auto& form = game.windows.add<SignUpForm>(game.resources, SignUpForm::LogInLink::Hidden);
    std::string sent;
    form.on(SignUpForm::SIGN_UP, form.lifetime(),
        [&](const NewPlayer& player) { sent += player.email + ',' + player.firstName + ',' + player.lastName; });
    const auto enter = [&](const char* text) {
        game.platform->type(text);
        game.platform->key(RETURN);
    };
    const auto rules = game.texts.get(LoginMessage::NOLVAR_CREATE_PASSWORD_INFO);
    const auto says = [&](std::string_view text) {
        game.frames(1);
        return form.errors().isVisible() && game.person.find(text) && form.errors().contains(*game.person.find(text));
    };
    const auto place = game.person.hold(game.texts.get(LoginMessage::NOLVAR_LOGIN_EMAIL));
    game.platform->release(place);
    game.platform->tap({place.x, place.y + 50});
    enter("ann@example.org");
    enter("Ann");
    enter("Smith");
    enter("short");
    game.frames(1);
    game.platform->picture().save("build/pictures/feel-form-phone.png");
    CHECK(form.errors().isVisible());
    CHECK(says(rules));
    (void)sent;
}
