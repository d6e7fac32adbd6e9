#include "shell/account_story.h"
#include "testing/logged.h"

void Home::comeAsGuest()
{
    here.comeAsGuest();
    guest = here.userId();
}

void Home::loseAnswer(const char* address)
{
    here.troubles = {{address, Fault::LostAnswer}, {"Service", Fault::NoReception, true}};
}

void Home::signUpInDoubt(const std::string& email)
{
    comeAsGuest();
    loseAnswer("/external/1/0");
    here.signUp(email, FIRST);
    here.pass(80);
    CHECK(here.sees(LoginMessage::NO_ANSWER));
    here.troubles.clear();
}

void Home::signUpThereInDoubt()
{
    comeAsGuest();
    openWindow();
    there->troubles = {{"/external/1/0", Fault::LostAnswer}, {"/v2/login", Fault::NoReception}};
    there->signUp(ANN, FIRST);
    there->pass(80);
    CHECK(there->sees(LoginMessage::NO_ANSWER));
}

void Home::leaveInDoubt()
{
    comeAsGuest();
    openWindow();
    loseAnswer("/external/1/0");
    here.signUp(ANN, FIRST);
    here.pass(80);
    here.close();
    here.troubles.clear();
}

void check(const AccountStory& story)
{
    const PossibleLog warnings("WARN "), errors("ERROR ");
    CAPTURE(story.name);
    Home home;
    story.happen(home);
    home.here.pass(10);
    const auto& services = home.here.services();
    const auto screen = wordsOn(services.entrance) + wordsOn(services.popups);
    CAPTURE(screen);
    CHECK((services.entrance.children().empty() && services.popups.isEmpty()) == story.told.empty());
    CHECK((story.told.empty() || home.here.sees(story.told, story.email)));
    CHECK(screen.find("Login.") == screen.npos); // Each text is there.
    const auto userId = home.server.userOf(story.email, story.password);
    CHECK((userId >= 0) == !story.email.empty());
    if (services.healthMonitor.isConnected())
        CHECK(home.here.userId() == (story.email.empty() ? home.guest : userId));
}
