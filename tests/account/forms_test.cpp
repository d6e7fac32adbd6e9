#include "account/change_password_form.h"
#include "account/log_in_form.h"
#include "account/sign_up_form.h"
#include "testing/game_app.h"

namespace {
constexpr int TAB = 9, RETURN = 13;

struct Forms : GameApp {
    template <class Form, class... Args> Form& open(Args&&... args)
    {
        auto& form = windows.add<Form>(resources, std::forward<Args>(args)...);
        tapFirst();
        return form;
    }
    void tapFirst()
    {
        platform->pass(400);
        const auto title = person.find(texts.get(LoginMessage::NOLVAR_LOGIN_EMAIL))->bounds(stage);
        platform->tap({title.x + 20, title.bottom() + 30}); // the field below it
    }
    void enter(const char* text, int key = RETURN)
    {
        platform->type(text);
        platform->key(key);
    }
    void replace(const char* text)
    {
        platform->window().dispatch(KEY, {.code = 'A', .control = true});
        platform->type(text);
    }
    std::string error(const AccountForm& form)
    {
        frames(1);
        if (!form.errors().isVisible())
            return "";
        return dynamic_cast<const TextBox&>(*form.errors().children().back()).text();
    }
};
}

TEST_CASE_FIXTURE(
    Forms, "account: Return leads from field to field and sends the form, which tells what still keeps it from that")
{
    auto& form = open<SignUpForm>(SignUpForm::LogInLink::Hidden);
    std::string sent;
    form.on(SignUpForm::SIGN_UP, form.lifetime(), [&](const NewPlayer& player) {
        sent += player.email + '/' + player.firstName + '/' + player.lastName + '/' + player.password;
    });
    enter("ann@example.org");
    enter(""); // he may come back to his first name
    CHECK(error(form).empty());
    person.press(texts.get(LoginMessage::NOLVAR_CREATE_BUTTON));
    CHECK(error(form) == "Still missing: First name");
    tapFirst();
    platform->key(TAB);
    enter("Ann");
    CHECK(error(form).empty());
    enter("");
    enter("short");
    CHECK(error(form) == "Still missing: Last name");
    platform->picture().save("build/pictures/feel-form-phone.png");

    enter("another one");
    tapFirst();
    replace("\u202Aann@example.org\u00A0"); // pasted, with what nobody sees
    CHECK(error(form) == "Still missing: Last name"); // until it is there
    platform->key(TAB);
    platform->key(TAB);
    platform->type("Smith");
    CHECK(error(form).empty());
    platform->key(TAB);
    CHECK(error(form) == texts.get(LoginMessage::NOLVAR_CREATE_PASSWORD_INFO));
    replace("long enough");
    CHECK(error(form).empty());
    platform->key(RETURN);
    CHECK(error(form) == texts.get(LoginMessage::PASSWORDS_DIFFER)); // the field still holds "another one"
    CHECK(sent.empty());
    replace("long enough");
    platform->key(RETURN);
    CHECK(sent == "ann@example.org/Ann/Smith/long enough");
}

TEST_CASE_FIXTURE(Forms, "account: what the service has answered stays in its line while the form is changed")
{
    auto& form = open<LogInForm>(Credentials{"ann@example.org", "long enough"});
    form.errors().show("refused");
    enter("!");
    enter("!", TAB);
    CHECK(error(form) == "refused");
    replace("short"); // Tab has gone round to the address, which may be anything
    platform->key(TAB);
    replace("short");
    platform->key(TAB);
    CHECK(error(form) == texts.get(LoginMessage::NOLVAR_CREATE_PASSWORD_INFO));
}

TEST_CASE_FIXTURE(Forms, "account: while an error stands in place of a text, nothing of that is seen")
{
    const auto& form = windows.add<ChangePasswordForm>(resources);
    const auto subtitle = texts.get(LoginMessage::NOLVAR_CHANGEPW_SUBTITLE);
    CHECK(person.sees(subtitle));
    form.errors().show("refused");
    CHECK_FALSE(person.sees(subtitle));
    form.errors().show("");
    CHECK(person.sees(subtitle));
}
