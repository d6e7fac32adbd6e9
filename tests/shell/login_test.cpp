#include "account/form_field.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "shell/login.h"
#include "testing/game_app.h"
#include "testing/logged.h"
#include "testing/practice_world.h"
#include <nlohmann/json.hpp>

namespace {
// Somebody in front of the game, who reads what is written there and touches it.
class Visitor {
public:
    Visitor()
    {
        world.settings.developers = {"ann@home.example"};
        world.restartServer();
        reachServer();
        game.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [this] { ++logins; });
        start();
    }
    void reachServer()
    {
        const auto& web = world.server->web();
        game.services.rest.setServer("http", web.host, std::to_string(web.port), world.settings.staticToken);
    }
    void start()
    {
        logins = 0;
        login.reset();
        game.services.connectionFlow.logOut(); // the last run has ended
        login.emplace(game.services);
        login->start();
    }
    void logOut()
    {
        logins = 0;
        login->logOut();
    }
    bool sees(std::string_view key) { return game.person.awaits(game.texts.get(key)); }
    void touch(std::string_view key) { game.person.press(game.texts.get(key)); }
    void write(std::string_view field, const std::string& text)
    {
        REQUIRE(sees(field));
        auto* parent = game.person.find(game.texts.get(field))->parent();
        while (!dynamic_cast<FormField*>(parent))
            parent = parent->parent();
        dynamic_cast<FormField*>(parent)->setText("");
        game.frames(1);
        game.platform->tap(parent->toStage({parent->width() / 2, parent->height() - 20}));
        game.platform->type(text);
    }
    void signUp(const std::string& email)
    {
        write(LoginMessage::NOLVAR_LOGIN_EMAIL, email);
        write(LoginMessage::NOLVAR_CREATE_NAME_FIRST, "Ann");
        write(LoginMessage::NOLVAR_CREATE_NAME_LAST, "Smith");
        write(LoginMessage::NOLVAR_LOGIN_PASSWORD, PASSWORD);
        write(LoginMessage::NOLVAR_CREATE_PASSWORD_CONFIRM, PASSWORD);
        touch(LoginMessage::NOLVAR_CREATE_BUTTON);
    }
    void logIn(const std::string& email, const std::string& password)
    {
        write(LoginMessage::NOLVAR_LOGIN_EMAIL, email);
        write(LoginMessage::NOLVAR_LOGIN_PASSWORD, password);
        touch(LoginMessage::NOLVAR_LOGIN_BUTTON);
    }
    void changePassword(const std::string& current)
    {
        login->changePassword();
        write(LoginMessage::NOLVAR_CHANGEPW_PW_CURRENT, current);
        write(LoginMessage::NOLVAR_CHANGEPW_PW_NEW, "another password");
        write(LoginMessage::NOLVAR_CHANGEPW_PW_NEW_CONFIRM, "another password");
        touch(LoginMessage::NOLVAR_CHANGEPW_BUTTON);
    }
    bool isIn()
    {
        return game.platform->waitFor([&] {
            return game.services.entrance.children().empty() && game.model.catalogue.areHandsListed();
        }) && logins > 0;
    }
    bool isSettled() // the client has asked all that it asks after a login
    {
        return game.platform->waitFor([&] { return game.model.catalogue.areHandsListed(); });
    }
    std::int64_t userId() { return game.model.player.userId; }
    std::string passwordFile()
    {
        for (const auto& file : game.platform->files().list(Place::Storage, ""))
            if (file.name.starts_with("password-kvb-"))
                return file.name;
        return "none";
    }

    static constexpr auto PASSWORD = "a long password";

private:
    Lifetime m_lifetime;
    BothManners m_manner;

public:
    World world;
    GameApp game;
    std::optional<Login> login;
    int logins = 0;
};
}

TEST_CASE_FIXTURE(Visitor, "shell: a guest is told once what that means, and comes back by himself")
{
    game.back(); // the first choice cannot be closed
    touch(LoginMessage::LOGIN_GUEST);
    CHECK(sees(LoginMessage::GUEST_FIRSTTIME_TITLE));
    {
        const ExpectedLog refused("failed: ");
        const PossibleLog attempt("login attempt");
        world.turnSwitch("rest", {{"path", "/accountService/v1/accounts"}, {"status", 403}}); // once
        touch(GeneralUIMessage::BUTTON_OK);
        CHECK(sees(LoginMessage::FAILURE_GENERIC_LOGIN));
        game.back();
    }
    touch(LoginMessage::LOGIN_GUEST);
    REQUIRE(isIn());
    CHECK(game.model.player.credits() > 0);
    const auto user = userId();
    start();
    REQUIRE(isIn());
    CHECK(userId() == user);
    CHECK(!game.services.consoles.current());

    logOut();
    touch(LoginMessage::GUEST_WARNING_BTN_NO);
    const ExpectedLog failed("failed: "), attempts("login attempt");
    game.services.rest.setServer("http", "127.0.0.1", "1", "");
    touch(LoginMessage::LOGIN_GUEST);
    CHECK(sees(LoginMessage::FAILURE_GENERIC_LOGIN));
    game.back();
    reachServer();
    touch(LoginMessage::LOGIN_GUEST);
    REQUIRE(isIn());
    CHECK(userId() == user);
    start();
    CHECK(isIn());
}

TEST_CASE_FIXTURE(
    Visitor, "shell: a guest who signs up keeps his account, here and at the next start; a taken address is refused")
{
    LoggedLines log;
    const ExpectedLog refused("failed: ");
    const PossibleLog left("VPListGames failed!"); // nobody waits for that answer
    touch(LoginMessage::LOGIN_NOLVAR_CREATE);
    signUp("first@home.example"); // without a guest's account on this device
    REQUIRE(isIn());
    const auto first = userId();
    logOut();
    touch(LoginMessage::LOGIN_GUEST);
    touch(GeneralUIMessage::BUTTON_OK);
    REQUIRE(isIn());
    const auto guest = userId();
    CHECK(guest != first);

    login->warnGuest();
    touch(LoginMessage::GUEST_WARNING_BTN_NV);
    login->warnGuest(); // more credits have come
    CHECK_FALSE(game.person.sees(game.texts.get(LoginMessage::GUEST_WARNING_BTN_NV)));
    signUp("first@home.example");
    CHECK(sees(LoginMessage::FAILURE_NOLVAR_CREATE));
    CHECK(isSettled());
    CHECK(game.services.identity.email.empty());
    CHECK(userId() == guest);
    world.turnSwitch("rest", {{"path", "/external/1/0"}, {"status", 500}});
    signUp("first@home.example");
    CHECK(sees(LoginMessage::NO_ANSWER));
    game.back();
    start();
    CHECK(sees(LoginMessage::FAILURE_NOLVAR_CREATE)); // now it is known
    game.back();

    login->warnGuest();
    touch(LoginMessage::GUEST_WARNING_BTN_NV);
    signUp("second@home.example");
    REQUIRE(isIn());
    CHECK(!game.services.identity.email.empty());
    CHECK(userId() == guest);
    CHECK(game.model.player.displayName == "Ann Smith");

    start();
    REQUIRE(isIn());
    CHECK(userId() == guest);
    CHECK(game.services.identity.email == "second@home.example");
    CHECK(!log.contain(PASSWORD));
    auto& files = game.platform->files();
    for (const auto& name : {std::string("Data/data.txt"), passwordFile()}) {
        const auto file = files.read(Place::Storage, name);
        REQUIRE(file);
        CHECK(file->find(PASSWORD) == file->npos);
    }
}

TEST_CASE_FIXTURE(Visitor, "shell: only the right password opens an account, and it can be changed")
{
    const ExpectedLog refused("failed: ");
    touch(LoginMessage::LOGIN_NOLVAR_CREATE);
    signUp("ann@home.example");
    REQUIRE(isIn());
    CHECK(game.services.consoles.current());

    changePassword("not this one");
    CHECK(sees(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
    changePassword(PASSWORD);
    CHECK(sees(LoginMessage::NOLVAR_CHANGEPW_SUCCESS));
    touch(GeneralUIMessage::BUTTON_OK);
    CHECK(game.services.entrance.children().empty());

    logOut();
    CHECK(passwordFile() == "none");
    game.back(); // there is no way back
    touch(LoginMessage::LOGIN_CLOSE_BUTTON);
    touch(LoginMessage::LOGIN_NOLVAR);
    logIn("ann@home.example", PASSWORD);
    CHECK(sees(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER));
    game.services.entrance.removeChildren();
    start(); // What opens no account is not tried again.
    REQUIRE(sees(LoginMessage::LOGIN_GUEST));
    touch(LoginMessage::LOGIN_NOLVAR);
    logIn("ann@home.example", "another password");
    REQUIRE(isIn());
    start();
    CHECK(isIn());

    REQUIRE(game.platform->files().remove(Place::Storage, passwordFile()));
    start();
    CHECK(sees(LoginMessage::NOLVAR_LOGIN_SUBTITLE));
    game.frames(1);
    game.back();
    CHECK(sees(LoginMessage::LOGIN_GUEST));
}

TEST_CASE_FIXTURE(Visitor, "shell: a guest whose sign-up has failed goes on where he was, by closing the form")
{
    const ExpectedLog failed("failed: "), attempts("login attempt");
    touch(LoginMessage::LOGIN_GUEST);
    touch(GeneralUIMessage::BUTTON_OK);
    REQUIRE(isIn());
    const auto guest = userId();
    login->warnGuest();
    game.frames(1);
    game.back(); // he shall choose
    touch(LoginMessage::GUEST_WARNING_BTN_NV);
    game.services.rest.setServer("http", "127.0.0.1", "1", "");
    signUp("ann@home.example");
    CHECK(sees(LoginMessage::FAILURE_GENERIC_LOGIN));
    reachServer();
    game.back();
    REQUIRE(isIn());
    CHECK(userId() == guest);
}

TEST_CASE_FIXTURE(Visitor, "shell: whose password was changed elsewhere is asked for the new one")
{
    const ExpectedLog refused("failed: ");
    touch(LoginMessage::LOGIN_NOLVAR_CREATE);
    signUp("ann@home.example");
    REQUIRE(isIn());
    const auto user = userId();
    const auto waiting = game.stage.holdTouches(); // by a table, whose reply was lost
    game.services.identity.setPassword("what it was before");
    game.services.identity.keepForNextStart();
    game.services.connectionFlow.reconnect();
    CHECK(sees(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER));
    CHECK(game.person.find("ann@home.example"));
    write(LoginMessage::NOLVAR_LOGIN_PASSWORD, PASSWORD);
    touch(LoginMessage::NOLVAR_LOGIN_BUTTON);
    REQUIRE(isIn());
    CHECK(userId() == user);
}

TEST_CASE_FIXTURE(Visitor, "shell: who has had no answer is not told that it has failed, and hears of it when it has worked")
{
    const ExpectedLog failed("failed: ");
    const auto loseAnswer = [&](const char* path, bool isCarriedOut) {
        world.turnSwitch("rest", {{"path", path}, {"status", 500}, {"carriedOut", isCarriedOut}});
    };
    touch(LoginMessage::LOGIN_GUEST);
    touch(GeneralUIMessage::BUTTON_OK);
    REQUIRE(isIn());
    const auto guest = userId();
    login->warnGuest();
    touch(LoginMessage::GUEST_WARNING_BTN_NV);
    loseAnswer("/external/1/0", false);
    signUp("ann@home.example");
    CHECK(sees(LoginMessage::NO_ANSWER));
    CHECK(game.popups.isEmpty());
    game.back(); // he plays on as a guest
    CHECK(isIn());
    start();
    REQUIRE(isIn());
    CHECK(userId() == guest);
    const auto newLogin = game.texts.get(LoginMessage::NEW_LOGIN, {{std::string(Placeholder::EMAIL), "ann@home.example"}});
    CHECK(game.person.sees(newLogin));
    game.back();

    loseAnswer("/passwords", true);
    changePassword(PASSWORD);
    CHECK(sees(LoginMessage::NOLVAR_CHANGEPW_SUCCESS));
    touch(GeneralUIMessage::BUTTON_OK);
    world.turnSwitch("rest", {{"path", "/passwords"}, {"delay", 40000}});
    changePassword("another password");
    REQUIRE(game.platform->waitFor([&] { return world.hasNoFaultLeft(); }));
    game.frames(1);
    CHECK(buttonsOf(game.services.entrance).size() == 1); // it can be closed
    game.back();
    CHECK(game.services.entrance.children().empty());
    world.moveClock(40000);
    CHECK(game.person.awaits(newLogin));
    game.back();

    world.turnSwitch("rest", {{"path", "/passwords"}, {"status", 500}, {"delay", 10000}});
    changePassword("another password");
    REQUIRE(game.platform->waitFor([&] { return world.hasNoFaultLeft(); }));
    game.back();
    loseAnswer("/login", false);
    world.moveClock(10000);
    CHECK(sees(LoginMessage::NO_ANSWER));
    CHECK(sees(LoginMessage::NOLVAR_CHANGEPW_SUBTITLE)); // or he would not know what is meant
}

TEST_CASE_FIXTURE(Visitor, "shell: the social network lets the player in, and a failure brings him back to his choice")
{
    touch(LoginMessage::LOGIN_FACEBOOK);
    REQUIRE(isIn());
    CHECK(game.model.player.accountTypeId == AccountTypeId::FACEBOOK);
    CHECK(game.services.identity.social.name == "Player"); // the side menu greets him by this name
    const auto user = userId();
    start();
    REQUIRE(isIn());
    CHECK(userId() == user);
    game.services.identity.letChoose(); // he is still logged in there
    start();
    REQUIRE(isIn());
    CHECK(userId() == user);

    const ExpectedLog failed("failed: "), attempts("login attempt");
    logOut();
    game.services.rest.setServer("http", "127.0.0.1", "1", "");
    touch(LoginMessage::LOGIN_FACEBOOK);
    CHECK(sees(LoginMessage::FAILURE_GENERIC_LOGIN));
    game.back();
    CHECK(sees(LoginMessage::LOGIN_GUEST));
    CHECK(game.services.settings.text(Setting::AUTHENTICATION_TYPE).empty());
}
