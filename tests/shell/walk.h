#pragma once
#include "shell/app.h"
#include "testing/person.h"
#include "testing/poor_reception.h"
#include "testing/practice_world.h"
#include <map>
#include <random>

class FormField;

// Somebody who plays for months, touches whatever he sees, and has bad luck with everything else. The same seed leads him the
// same way.
class Walk final : Frames {
public:
    explicit Walk(unsigned seed);
    ~Walk() override;
    void step(); // anything happens
    void rest(); // nothing fails any more: he gets back to his account and his balance

private:
    void start();
    void stop();
    PoorReception::Fault nextFault();
    void pass(std::int64_t milliseconds);
    void look(); // at what has become of him
    bool isIn() { return m_app->services().healthMonitor.isConnected(); }

    void touchSomething();
    void writeSomething();
    void changePasswordElsewhere();
    void loseData(); // the server does
    bool goOn();
    void setBalance(std::int64_t balance);

    int any(int count) { return int(m_random() % unsigned(count)); }
    std::string text(std::string_view key) { return m_app->services().texts.get(key); }
    bool sees(std::string_view key) { return m_person->find(text(key)); }
    void press(std::string_view key);
    std::vector<FormField*> fields();
    std::string describe();
    bool canTryAgain();
    bool hasToChoose(); // how to log in, or to write it
    bool opensAccount(const std::string& email, const std::string& password);

    // Nothing is drawn, so that minutes pass quickly.
    bool advance(double seconds) override { return m_app->advance(seconds); }
    bool isMoving() const override { return m_app->isMoving(); }
    void draw() override { }

    std::mt19937 m_random;
    std::mt19937 m_luck; // apart, for it is asked by every message
    World m_world;
    std::unique_ptr<HeadlessPlatform> m_phone;
    std::optional<PoorReception> m_reception;
    std::optional<RestClient> m_elsewhere; // another device of his
    Lifetime m_lifetime;
    std::optional<App> m_app;
    std::optional<Person> m_person;
    int m_faults = 0; // that are still to come
    std::string m_trail;

    // Who he was when he was last in.
    std::int64_t m_userId = -1; // -1: anybody
    std::string m_kind, m_email, m_password;
    std::map<std::int64_t, std::int64_t> m_balances; // of each player another
    std::int64_t m_returnsTo = -1; // by choosing as before
    bool m_hasLoggedOut = true, m_hasChosen = true;
};
