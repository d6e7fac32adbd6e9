#pragma once
#include "platform/headless/temporary_folder.h"
#include "shell/app.h"
#include "shell/word_given.h"
#include "testing/logged.h"
#include "testing/person.h"
#include "testing/poor_reception.h"
#include "testing/seldom_drawn.h"
#include <random>

class FormField;

// Somebody who plays for months, touches whatever he sees, and has bad luck with everything else. The same seed leads him the
// same way.
class Walk final {
public:
    enum class At { Phone, Page }; // the latter of the social network, which logs him in
    explicit Walk(unsigned seed, At at = At::Phone);
    ~Walk();
    void step(); // anything happens
    void rest(); // nothing fails any more: he gets back to his account, his balance and all that the server knows of him
    const std::string& story() const { return m_story; } // all steps, and what stood on the screen after each

private:
    void start();
    void stop();
    PoorReception::Fault nextFault();
    void pass(std::int64_t milliseconds);
    void look(); // at what has become of him
    bool isIn() { return m_app->services().healthMonitor.isConnected() && !m_app->services().connectionFlow.isLoggedOut(); }

    void touchSomething();
    void writeSomething();
    void changePasswordElsewhere();
    void useOtherWindow(); // to sign up, or for a new password
    void leaveOtherWindow(); // to somebody else, who plays there, or to nobody
    void loseData(); // the server does
    bool goOn();

    int any(int count) { return int(m_random() % unsigned(count)); }
    std::string text(std::string_view key) { return m_app->services().texts.get(key); }
    bool sees(std::string_view key) { return m_person->find(text(key)); }
    void tap(Point place); // of the stage
    void press(std::string_view key);
    void back();
    std::vector<FormField*> fields();
    std::string describe(); // the latest steps
    std::vector<Button*> buttonsInReach(); // of a finger
    bool offers(std::string_view label); // a button that can be pressed
    bool hasToChoose(); // how to log in, or to write his password
    std::set<std::string> openHands(); // as the game knows them
    std::vector<double> whatHeKnows(); // his levels, bets and choices

    const PossibleLog m_warnings{"WARN "}, m_errors{"ERROR "}; // anything fails now and then
    const At m_at;
    std::mt19937 m_random;
    std::mt19937 m_luck; // apart, for it is asked by every message
    UnluckyServer m_server;
    WordGiven m_word{m_server};
    TemporaryFolder m_folder; // of the phone
    std::unique_ptr<HeadlessPlatform> m_phone;
    std::optional<PoorReception> m_reception;
    Lifetime m_lifetime;
    std::optional<App> m_app;
    std::optional<SeldomDrawn> m_frames;
    std::optional<Person> m_person;
    int m_faults = 0; // that are still to come
    bool m_isResting = false;
    std::string m_story;

    // Who he was when he was last in.
    std::int64_t m_userId = -1; // -1: anybody
    std::string m_kind, m_email, m_password;
    std::string m_wanted; // the password that he has asked for last, on this phone
    std::int64_t m_returnsTo = -1; // by choosing as before
    std::int64_t m_guestId = -1; // the guest of this phone, whoever else plays there
    bool m_isLast = true; // he comes in at the next start
    bool m_hasLoggedOut = true, m_hasChosen = true;
};
