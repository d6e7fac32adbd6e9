#pragma once
#include "shell/app.h"
#include "shell/unlucky_server.h"
#include "testing/person.h"
#include "testing/poor_reception.h"
#include "testing/seldom_drawn.h"
#include <deque>

// A phone with the game, or one of several windows of it, beside the practice server. Its player finds everything by the words
// on the screen.
class PlayerPhone final {
public:
    PlayerPhone(UnluckyServer& server, std::string storage);
    ~PlayerPhone() { close(); }
    void close();
    void restart();
    void pass(int seconds);

    // What becomes of the calls to come: each of these waits for a call to its address, and then makes room for the next one.
    struct Trouble {
        std::string address;
        PoorReception::Fault fault;
        bool lasts = false; // until the test ends it
    };
    std::deque<Trouble> troubles;
    void loseLink(); // and tap once, if he is asked to

    Services& services() { return m_app->services(); }
    std::int64_t userId() { return services().link.model.player.userId; }
    bool sees(std::string_view key, const std::string& email = {}); // which the text may name
    void press(std::string_view key);
    void type(int field, const std::string& text); // behind what stands there
    void write(std::initializer_list<std::string> texts); // into all fields of the form
    void goBack();

    void comeAsGuest();
    void signUp(const std::string& email, const std::string& password); // in the form that is open, or else a new one
    void logIn(const std::string& email, const std::string& password);
    void logOut();
    void changePassword(const std::string& current, const std::string& wanted);

private:
    PoorReception::Fault next(const std::string& address);

    UnluckyServer& m_server;
    std::string m_storage;
    std::unique_ptr<HeadlessPlatform> m_platform;
    std::optional<PoorReception> m_reception;
    std::optional<App> m_app;
    std::optional<Person> m_person;
    std::optional<SeldomDrawn> m_frames;
};
