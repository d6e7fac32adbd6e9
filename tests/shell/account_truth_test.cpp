#include "shell/account_story.h"
#include <filesystem>
#include <fstream>

static void fillDisk(const Home& home)
{
    const auto unfinished = std::filesystem::path(home.storage) / "storage" / ".unfinished";
    std::filesystem::remove_all(unfinished);
    std::ofstream{unfinished}; // a file where the folder should be
}

TEST_CASE("shell: whatever happens, a player reads the truth about his account, and it is his")
{
    const BothManners manner;
    const AccountStory stories[]{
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
                fillDisk(home);
                home.here.services().settings.set(Setting::VOLUME_FX, 30);
                home.here.logOut();
            },
            LoginMessage::GUEST_WARNING_TEXT1, "", ""},
        {"he logs out on a full disk, and somebody else starts the game",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                fillDisk(home);
                home.here.logOut();
                home.here.restart();
            },
            LoginMessage::NOLVAR_LOGIN_SUBTITLE, "", ""},
        {"a guest signs up while the disk becomes full, and starts the game again",
            [](Home& home) {
                home.comeAsGuest();
                home.here.troubles = {{"/external/1/0", Fault::LateAnswer}};
                home.here.signUp(ANN, FIRST);
                fillDisk(home);
                home.here.pass(40);
                home.here.restart();
            },
            LoginMessage::NEW_LOGIN, ANN, FIRST},
        {"he changes his password while the disk becomes full, and starts the game again",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.here.troubles = {{"/passwords", Fault::LateAnswer}};
                home.here.changePassword(FIRST, SECOND);
                fillDisk(home);
                home.here.pass(40);
                home.here.restart();
            },
            LoginMessage::NEW_LOGIN, ANN, SECOND},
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
        {"he mistypes his address, and closes the game before he has an answer",
            [](Home& home) {
                home.here.troubles = {{"/v2/login", Fault::LateAnswer}};
                home.here.logIn(MISTYPED, FIRST);
                home.here.restart();
            },
            LoginMessage::LOGIN_GUEST, "", ""},
        {"the service has forgotten a guest",
            [](Home& home) {
                home.comeAsGuest();
                home.server.loseData();
                home.here.restart();
            },
            LoginMessage::LOGIN_CLOSE_TEXT, "", ""},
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
                home.here.troubles = {{"/passwords", Fault::RefusedForNow}};
                home.here.changePassword(FIRST, SECOND);
            },
            LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, SECOND},
        {"he corrects a form that was refused",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.here.changePassword(THIRD, SECOND);
                home.here.type(1, "x");
                home.here.type(2, "x");
            },
            LoginMessage::FAILURE_NOLVAR_CHANGEPW, ANN, FIRST},
        {"he writes the right password after two refusals, and sends the form again",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.here.changePassword(THIRD, SECOND);
                home.here.pass(3);
                CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
                home.here.write({SECOND, SECOND, SECOND});
                home.here.press(LoginMessage::NOLVAR_CHANGEPW_BUTTON);
                home.here.pass(3);
                CHECK(home.here.sees(LoginMessage::FAILURE_NOLVAR_CHANGEPW));
                home.here.write({FIRST, SECOND, SECOND});
                home.here.press(LoginMessage::NOLVAR_CHANGEPW_BUTTON);
            },
            LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, SECOND},
        {"a new password counts although he has heard nothing, and he wants another one",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.here.troubles = {{"/passwords", Fault::LostAnswer}, {"/v2/login", Fault::NoReception}};
                home.here.changePassword(FIRST, SECOND);
                home.here.pass(60);
                CHECK(home.here.sees(LoginMessage::NO_ANSWER));
                home.here.goBack();
                home.here.changePassword(FIRST, THIRD);
            },
            LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, THIRD},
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
    };
    for (const auto& story : stories)
        check(story);
}
