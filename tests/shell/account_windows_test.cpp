#include "shell/account_story.h"

TEST_CASE("shell: whatever happens in two windows, a player reads the truth about his account, and it is his")
{
    const BothManners manner;
    const AccountStory stories[]{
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
        {"a guest has signed up in another window, and does so here with other words",
            [](Home& home) {
                home.comeAsGuest();
                home.openWindow();
                home.there->signUp(ANN, FIRST);
                home.here.signUp(BEN, SECOND);
            },
            LoginMessage::NEW_LOGIN, ANN, SECOND},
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
            LoginMessage::NEW_LOGIN, ANN, THIRD},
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
        {"he has changed his password in another window, and changes it again here, where he is being logged in again",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.openWindow();
                home.here.troubles = {{"/v2/login", Fault::LateAnswer}};
                home.here.services().healthMonitor.dispatch(HealthMonitor::LOST, HealthMonitor::Loss::Silent);
                home.there->changePassword(FIRST, SECOND);
                home.here.changePassword(SECOND, THIRD);
            },
            LoginMessage::NOLVAR_CHANGEPW_SUCCESS, ANN, THIRD},
        {"he changes his password in another window while the same form has no answer here",
            [](Home& home) {
                home.here.signUp(ANN, FIRST);
                home.openWindow();
                home.here.troubles = {{"Service", Fault::NoReception, true}};
                home.here.services().healthMonitor.dispatch(HealthMonitor::LOST, HealthMonitor::Loss::Silent);
                home.here.changePassword(FIRST, SECOND);
                home.there->changePassword(FIRST, THIRD);
                home.here.troubles.clear();
                home.here.pass(5);
            },
            LoginMessage::FAILURE_NOLVAR_CHANGEPW, ANN, THIRD},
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
    for (const auto& story : stories)
        check(story);
}
