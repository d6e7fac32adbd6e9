#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include "shell/player_phone.h"
#include "testing/logged.h"
#include <filesystem>
#include <fstream>

namespace {
using Fault = PoorReception::Fault;
const std::string ANN = "ann@home.example", BEN = "ben@home.example", MISTYPED = "ann@hoem.example";
const std::string FIRST = "first password", SECOND = "second password", THIRD = "third password";

// Where several people play on one device.
struct Home {
    UnluckyServer server;
    TemporaryFolder folder;
    std::string storage = (folder.path / "phone").string();
    PlayerPhone here{server, storage}; // his
    std::optional<PlayerPhone> there; // another window, in which the same one plays at first
    std::int64_t guest = -1; // of this device

    void comeAsGuest()
    {
        here.comeAsGuest();
        guest = here.userId();
    }
    void openWindow() { there.emplace(server, storage); }
    // The server has got it, and nothing is heard of the services since.
    void loseAnswer(const char* address)
    {
        here.troubles = {{address, Fault::LostAnswer}, {"Service", Fault::NoReception, true}};
    }
    void signUpInDoubt(const std::string& email)
    {
        comeAsGuest();
        loseAnswer("/external/1/0");
        here.signUp(email, FIRST);
        here.pass(80);
        CHECK(here.sees(LoginMessage::NO_ANSWER));
        here.troubles.clear();
    }
    void signUpThereInDoubt()
    {
        comeAsGuest();
        openWindow();
        there->troubles = {{"/external/1/0", Fault::LostAnswer}, {"/v2/login", Fault::NoReception}};
        there->signUp(ANN, FIRST);
        there->pass(80);
        CHECK(there->sees(LoginMessage::NO_ANSWER));
    }
    // A guest hears nothing of his sign-up, and closes this window, but not the other one.
    void leaveInDoubt()
    {
        comeAsGuest();
        openWindow();
        loseAnswer("/external/1/0");
        here.signUp(ANN, FIRST);
        here.pass(80);
        here.close();
        here.troubles.clear();
    }
};

struct Story {
    std::string name;
    void (*happen)(Home&);
    std::string_view told; // what he reads at last; empty: nothing, he plays
    std::string email, password; // which open the account that is his at last; empty: he is still the guest
};
const Story STORIES[]{
    {"a guest hears nothing of his sign-up, and tries it again with another password",
        [](Home& home) {
            home.signUpInDoubt(ANN);
            home.here.signUp(ANN, SECOND);
        },
        {}, ANN, SECOND},
    {"a guest hears nothing of his sign-up, and corrects the address",
        [](Home& home) {
            home.signUpInDoubt(MISTYPED);
            home.here.signUp(ANN, SECOND);
        },
        LoginMessage::NEW_LOGIN, MISTYPED, SECOND},
    {"a guest hears nothing of his sign-up, and comes back through a page that blocks the services",
        [](Home& home) {
            home.signUpInDoubt(ANN);
            home.here.troubles = {{"Service", Fault::BlockedByNetwork, true}};
            home.here.goBack();
            home.here.pass(30);
            home.here.troubles.clear();
            home.here.restart();
        },
        LoginMessage::NEW_LOGIN, ANN, FIRST},
    {"a guest closes the form of a sign-up that was never sent",
        [](Home& home) {
            home.comeAsGuest();
            home.here.troubles = {{"Service", Fault::NoReception, true}};
            home.here.signUp(ANN, FIRST);
            home.here.troubles.clear();
            home.here.goBack();
        },
        {}, "", ""},
    {"a guest has signed up, and his device does not know it",
        [](Home& home) {
            home.comeAsGuest();
            home.server.signUp(home.here.userId(), ANN, FIRST);
            home.here.restart();
        },
        LoginMessage::LOGIN_CLOSE_TEXT, ANN, FIRST},
    {"a guest comes to a device that can write nothing",
        [](Home& home) {
            home.here.close();
            const auto storage = std::filesystem::path(home.storage) / "storage";
            std::filesystem::remove_all(storage);
            std::ofstream{storage}; // a file where the folder should be
            home.here.restart();
            home.here.press(LoginMessage::LOGIN_GUEST);
            CHECK(home.here.sees(LoginMessage::GUEST_NOT_KEPT));
            home.here.press(GeneralUIMessage::BUTTON_OK);
            home.here.logOut();
        },
        LoginMessage::GUEST_NOT_KEPT, "", ""},
    {"a guest's disk has become full since he came, and he logs out",
        [](Home& home) {
            home.comeAsGuest();
            const auto unfinished = std::filesystem::path(home.storage) / "storage" / ".unfinished";
            std::filesystem::remove_all(unfinished);
            std::ofstream{unfinished}; // a file where the folder should be
            home.here.services().settings.set(Setting::VOLUME_FX, 30);
            home.here.logOut();
        },
        LoginMessage::GUEST_WARNING_TEXT1, "", ""},
    {"the game ends while somebody signs up with an address that is taken",
        [](Home& home) {
            home.openWindow();
            home.there->signUp(ANN, SECOND);
            home.there->logOut();
            home.here.troubles = {{"Service", Fault::NoReception, true}};
            home.here.signUp(ANN, FIRST);
            home.here.troubles.clear();
            home.here.restart();
            CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CREATE));
            home.here.goBack();
            CHECK_FALSE(home.here.sees(LoginMessage::LOGIN_CLOSE_TEXT)); // He has just read why he is not in.
        },
        LoginMessage::LOGIN_GUEST, "", ""},
    {"a guest's sign-up is refused when he fills the form once more",
        [](Home& home) {
            home.openWindow();
            home.there->signUp(ANN, SECOND);
            home.there->logOut();
            home.comeAsGuest();
            home.here.troubles = {{"/external/1/0", Fault::Refused}, {"/v2/login", Fault::Refused}};
            home.here.signUp(ANN, FIRST);
            home.here.pass(5);
            CHECK(home.here.sees(LoginMessage::NO_ANSWER));
            home.here.goBack();
            home.here.services().screens.dispatch(Screens::GUEST_WARNING);
            home.here.pass(1);
            home.here.press(LoginMessage::GUEST_WARNING_BTN_NV);
            home.here.services().healthMonitor.dispatch(HealthMonitor::LOST, HealthMonitor::Loss::Silent);
            home.here.pass(5);
            CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CREATE));
            home.here.goBack(); // That was a notice: this form has asked for nothing.
        },
        LoginMessage::NOLVAR_CREATE_BUTTON, "", ""},
    {"a new account is refused its first login",
        [](Home& home) {
            home.here.troubles = {{"/v2/login", Fault::RefusedForNow}};
            home.here.signUp(ANN, FIRST);
        },
        {}, ANN, FIRST},
    {"a page blocks the services when his link is lost",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.troubles = {{"Service", Fault::BlockedByNetwork, true}};
            home.here.loseLink();
            home.here.pass(30);
            home.here.troubles.clear();
            home.here.press(PopupMessage::DISCONNECT_BUTTON);
        },
        {}, ANN, FIRST},
    {"he writes his address in another way",
        [](Home& home) {
            home.here.signUp("Ann@Home.example ", FIRST);
            home.here.logOut();
            home.here.logIn(ANN, FIRST);
        },
        {}, ANN, FIRST},

    // A new password
    {"the service does not know his session when he changes his password",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.troubles = {{"/passwords", Fault::RefusedForNow}, {"/passwords", Fault::RefusedForNow}};
            home.here.changePassword(FIRST, SECOND);
        },
        LoginMessage::NO_ANSWER, ANN, FIRST},
    {"he corrects a form that was refused",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.changePassword(THIRD, SECOND);
            home.here.type(1, "x");
            home.here.type(2, "x");
        },
        LoginMessage::FAILURE_NOLVAR_CHANGEPW, ANN, FIRST},
    {"he writes the right password after a refusal, and sends the form again",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.changePassword(THIRD, SECOND);
            home.here.pass(3);
            CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
            home.here.write({FIRST, SECOND, SECOND});
            home.here.press(LoginMessage::NOLVAR_CHANGEPW_BUTTON);
        },
        LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, SECOND},
    {"a new password takes long",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.loseAnswer("/passwords");
            home.here.changePassword(FIRST, SECOND);
            home.here.pass(10);
        },
        PopupMessage::WEAK_CONNECTION, ANN, SECOND},
    {"a new password has its answer when he fills the form once more",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.troubles = {{"/passwords", Fault::LateAnswer}};
            home.here.changePassword(FIRST, SECOND);
            home.here.goBack();
            home.here.pass(6); // The closed form no longer says that it takes long.
            home.here.services().screens.dispatch(Screens::CHANGE_PASSWORD);
            home.here.pass(30);
            CHECK(home.here.sees(LoginMessage::NOLVAR_CHANGEPW_BUTTON));
        },
        LoginMessage::NEW_LOGIN, ANN, SECOND},
    {"a new password is refused when he fills the form once more",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.here.troubles = {{"/passwords", Fault::LateAnswer}};
            home.here.changePassword(THIRD, SECOND);
            home.here.goBack();
            home.here.services().screens.dispatch(Screens::CHANGE_PASSWORD);
            home.here.pass(30);
            CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
            home.here.goBack(); // That was a notice: this form has asked for nothing.
        },
        LoginMessage::NOLVAR_CHANGEPW_BUTTON, ANN, FIRST},
    {"he logs out before he hears of his new password, and somebody else logs in",
        [](Home& home) {
            home.here.signUp(BEN, SECOND);
            home.here.logOut();
            home.here.signUp(ANN, FIRST);
            home.here.troubles = {{"/passwords", Fault::NoReception}, {"/v2/login", Fault::NoReception}};
            home.here.changePassword(FIRST, THIRD);
            CHECK(home.here.sees(LoginMessage::NO_ANSWER));
            home.here.goBack();
            home.here.troubles = {{"routerService", Fault::LateAnswer}}; // which game server he shall go to
            home.here.services().healthMonitor.dispatch(HealthMonitor::LOST, HealthMonitor::Loss::Silent);
            home.here.pass(1);
            CHECK(home.here.troubles.empty());
            home.here.logOut();
            home.here.logIn(BEN, SECOND);
        },
        {}, BEN, SECOND},

    // Two windows
    {"a guest's link is lost after somebody else has signed up in the window in which he had, too",
        [](Home& home) {
            home.comeAsGuest();
            home.openWindow();
            home.there->signUp(ANN, FIRST);
            home.there->logOut();
            home.there->signUp(BEN, SECOND);
            home.here.loseLink();
        },
        LoginMessage::LOGIN_CLOSE_TEXT, ANN, FIRST},
    {"a guest who has signed up in another window logs out, and makes an account",
        [](Home& home) {
            home.comeAsGuest();
            home.openWindow();
            home.there->signUp(ANN, FIRST);
            home.here.logOut();
            if (home.here.sees(LoginMessage::GUEST_WARNING_BTN_NO))
                home.here.press(LoginMessage::GUEST_WARNING_BTN_NO);
            home.here.press(LoginMessage::LOGIN_NOLVAR_CREATE);
            CHECK_FALSE(home.here.sees(LoginMessage::KEEPS_GUEST));
            home.here.signUp(BEN, SECOND);
        },
        {}, BEN, SECOND},
    {"a new player hears nothing of his sign-up, tries to log in in another window, and signs up again",
        [](Home& home) {
            home.openWindow();
            home.here.troubles = {{"Service", Fault::NoReception, true}};
            home.here.signUp(ANN, FIRST);
            home.here.troubles.clear();
            home.there->logIn(ANN, SECOND);
            CHECK(home.there->sees(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER));
            home.here.signUp(ANN, FIRST);
            home.here.restart();
        },
        {}, ANN, FIRST},
    {"a guest hears nothing of his sign-up, and closes the game, and then its other window",
        [](Home& home) {
            home.leaveInDoubt();
            home.there->close();
            home.here.restart();
        },
        LoginMessage::NEW_LOGIN, ANN, FIRST},
    {"a guest hears nothing of his sign-up, logs out in another window, and is a guest again",
        [](Home& home) {
            home.leaveInDoubt();
            home.there->logOut();
            home.here.restart();
            home.here.press(LoginMessage::LOGIN_GUEST);
        },
        LoginMessage::NEW_LOGIN, ANN, FIRST},
    {"a guest hears nothing of his sign-up in another window, and loses the link of this one",
        [](Home& home) {
            home.signUpThereInDoubt();
            home.here.loseLink();
        },
        LoginMessage::NEW_LOGIN, ANN, FIRST},
    {"a guest hears nothing of his sign-up in another window, and tries it again here with another password",
        [](Home& home) {
            home.signUpThereInDoubt();
            home.here.signUp(ANN, SECOND);
        },
        {}, ANN, SECOND},
    {"a guest closes a form that was never sent while his sign-up in another window has no answer",
        [](Home& home) {
            home.comeAsGuest();
            home.openWindow();
            home.here.troubles = {{"/v2/login", Fault::NoReception}};
            home.here.signUp(BEN, SECOND);
            home.there->troubles = {{"/external/1/0", Fault::LostAnswer}, {"/v2/login", Fault::NoReception}};
            home.there->signUp(ANN, FIRST);
            home.there->pass(80);
            home.here.goBack();
        },
        LoginMessage::NEW_LOGIN, ANN, FIRST},
    {"he tries a wrong password while a sign-up in another window has no answer",
        [](Home& home) {
            home.openWindow();
            home.there->troubles = {{"/v1/accounts", Fault::LostAnswer}, {"/v2/login", Fault::NoReception}};
            home.there->signUp(ANN, FIRST);
            home.there->pass(80);
            home.here.logIn(BEN, SECOND);
        },
        LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER, ANN, FIRST},
    {"a guest has signed up in another window, where a new guest plays when he loses the link of this one",
        [](Home& home) {
            home.comeAsGuest();
            home.openWindow();
            home.there->signUp(ANN, FIRST);
            home.there->logOut();
            home.there->press(LoginMessage::LOGIN_GUEST);
            home.here.loseLink();
        },
        LoginMessage::LOGIN_CLOSE_TEXT, ANN, FIRST},
    {"a guest's login is answered late, when he has signed up in another window and a new guest plays there",
        [](Home& home) {
            home.comeAsGuest();
            home.openWindow();
            home.here.troubles = {{"/v2/login", Fault::LateAnswer}};
            home.here.loseLink();
            home.there->signUp(ANN, FIRST);
            home.there->logOut();
            home.there->press(LoginMessage::LOGIN_GUEST);
            home.guest = home.there->userId();
            home.here.pass(30);
            home.here.logOut();
            home.here.press(LoginMessage::GUEST_WARNING_BTN_NO);
            home.here.press(LoginMessage::LOGIN_GUEST);
            home.here.goBack(); // He has read that he has to choose again.
            home.here.comeAsGuest();
        },
        {}, {}, {}},
    {"the guest of another window signs up here",
        [](Home& home) {
            home.openWindow();
            home.there->comeAsGuest();
            home.here.signUp(ANN, FIRST);
            CHECK(home.here.userId() == home.there->userId()); // He keeps what he has won.
        },
        {}, ANN, FIRST},
    {"he tries a wrong password while Ann plays in another window, and starts anew",
        [](Home& home) {
            home.openWindow();
            home.there->signUp(ANN, FIRST);
            home.here.logIn(BEN, SECOND);
            CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_LOGIN_OTHER));
            home.here.restart();
        },
        {}, ANN, FIRST},
    {"a guest's sign-up is settled in another window, where he changes his password before he comes back to the first",
        [](Home& home) {
            home.comeAsGuest();
            home.here.troubles = {{"/external/1/0", Fault::Refused}, {"/v2/login", Fault::Refused}};
            home.here.signUp(ANN, FIRST);
            home.here.pass(5);
            CHECK(home.here.sees(LoginMessage::NO_ANSWER));
            home.openWindow();
            home.there->goBack(); // He has read that he is signed up.
            home.there->changePassword(FIRST, THIRD);
            home.here.loseLink();
        },
        {}, ANN, THIRD},
    {"Ann logs out in another window before he starts anew",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.openWindow();
            home.here.logOut();
            home.here.signUp(BEN, SECOND);
            home.there->logOut();
            home.here.restart();
        },
        {}, BEN, SECOND},
    {"he logs out in another window while a new password is on its way, and loses his link",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.openWindow();
            home.here.troubles = {{"/passwords", Fault::LateAnswer}};
            home.here.changePassword(FIRST, SECOND);
            home.there->logOut();
            home.here.pass(30);
            home.here.loseLink();
        },
        LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, SECOND},
    {"his new password counts, and a later one is refused in another window, where nothing is heard of that",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.openWindow();
            home.loseAnswer("/passwords");
            home.here.changePassword(FIRST, SECOND);
            home.here.pass(80);
            home.there->troubles = {{"/v2/login", Fault::None}, {"/v2/login", Fault::NoReception}};
            home.there->changePassword("a wrong password", THIRD);
            home.here.troubles.clear();
            home.here.loseLink();
        },
        LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, SECOND},
    {"Ann is refused in another window while he does not know whether his new password counts",
        [](Home& home) {
            home.here.signUp(ANN, FIRST);
            home.openWindow();
            home.here.logOut();
            home.here.signUp(BEN, FIRST);
            home.loseAnswer("/passwords");
            home.here.changePassword(FIRST, SECOND);
            home.here.pass(80);
            home.server.changePassword(ANN, THIRD);
            home.there->loseLink();
            home.here.troubles.clear();
            home.here.restart();
        },
        LoginMessage::NEW_LOGIN, BEN, SECOND},
};
}

TEST_CASE("shell: whatever happens, a player reads the truth about his account, and it is his")
{
    const ExpectedLog warnings("WARN ", false), errors("ERROR ", false);
    for (const auto& story : STORIES) {
        const std::string name = story.name;
        CAPTURE(name);
        Home home;
        story.happen(home);
        home.here.pass(10);
        const auto& services = home.here.services();
        const auto screen = wordsOn(services.entrance) + wordsOn(services.popups);
        CAPTURE(screen);
        CHECK((services.entrance.children().empty() && services.popups.isEmpty()) == story.told.empty());
        CHECK((story.told.empty() || home.here.sees(story.told, story.email)));
        const auto userId = home.server.userOf(story.email, story.password);
        CHECK((userId >= 0) == !story.email.empty());
        if (services.healthMonitor.isConnected())
            CHECK(home.here.userId() == (story.email.empty() ? home.guest : userId));
    }
}
