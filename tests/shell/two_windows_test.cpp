#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "popups/text_keys.h"
#include "shell/player_phone.h"
#include "testing/logged.h"
#include <cstdlib>
#include <random>
#include <sstream>

namespace {
using namespace LoginMessage;
const std::string EMAILS[]{"ann@home.example", "ann@hoem.example", "ben@home.example"};

// Somebody who plays in two windows of one device, and does at random there what players do with their accounts, while answers
// are lost, links are cut and windows end. Each password that he thinks of is a new one, so it tells which wish has come true.
class TwoWindows {
public:
    explicit TwoWindows(unsigned seed)
        : m_random(seed)
    {
    }
    void step();
    void rest(); // nothing fails any more: he plays in each open window, and can log in to each of his accounts

private:
    struct Window {
        std::unique_ptr<PlayerPhone> phone; // null: closed
        std::string choice; // how he logs in here: LAST, GUEST, NEW, or an e-mail; empty: he has logged out
        bool isKnown = false; // The game knows whose account that opens.
        std::int64_t user = -1; // who plays here; -1: he has not come in since he chose
        std::string email, password; // of that user
        std::size_t wish = 0; // the number of the last one that he has sent here; 0: none
        std::set<std::string> told; // stands on the screen
    };
    struct Wish { // a new account, or a new password
        std::string email, password;
        bool isNewPassword, isKnown = false; // The game has logged in with it.
    };
    static constexpr auto LAST = "last", GUEST = "guest", NEW = "new";

    int any(int count) { return int(m_random() % unsigned(count)); }
    void choose(Window& window, const std::string& choice);
    void act(Window& window);
    void fill(Window& window, std::string_view button);
    void pass(int seconds);
    void read(Window& window); // what has come to the screen since the last time
    void look(Window& window); // at who plays there
    static bool isIn(Window& window);
    static bool isFree(Window& window); // nothing is in the way of his game
    // The one whose password opens this account. Its e-mail may be another: a guest who signs up twice keeps the first e-mail,
    // with the last password.
    Wish* wishOf(const std::string& email);
    std::size_t number(const Wish& wish) { return std::size_t(&wish - m_wishes.data()) + 1; }

    std::mt19937 m_random;
    UnluckyServer m_server;
    TemporaryFolder m_folder;
    Window m_windows[2];
    std::vector<Wish> m_wishes;
    std::set<std::string> m_told; // the e-mails with which he logs in from now on, as he has read
    std::set<std::int64_t> m_known; // accounts that the game has opened with what he has written
    std::int64_t m_guest = -1, m_last = -1; // of this device; -1: nobody
    bool m_isResting = false;
    std::string m_story;
};

TwoWindows::Wish* TwoWindows::wishOf(const std::string& email)
{
    const auto wish = std::ranges::find_if(m_wishes, [&](const Wish& one) { return m_server.opens(email, one.password); });
    return wish == m_wishes.end() ? nullptr : &*wish;
}

bool TwoWindows::isIn(Window& window)
{
    const auto& services = window.phone->services();
    return services.healthMonitor.isConnected() && !services.connectionFlow.isLoggedOut();
}

bool TwoWindows::isFree(Window& window)
{
    const auto& services = window.phone->services();
    return isIn(window) && services.entrance.children().empty() && services.popups.isEmpty();
}

void TwoWindows::choose(Window& window, const std::string& choice)
{
    if (window.phone->services().identity.userId() == m_last)
        m_last = -1; // This player has left, so the next start does not bring him back.
    window.choice = choice;
    window.wish = 0;
    window.isKnown = false;
    window.user = -1;
}

// Writes into the form and sends it, unless it is busy.
void TwoWindows::fill(Window& window, std::string_view button)
{
    auto& phone = *window.phone;
    auto& services = phone.services();
    const bool isNewPassword = button == NOLVAR_CHANGEPW_BUTTON, isLogin = button == NOLVAR_LOGIN_BUTTON;
    const auto email = isNewPassword ? services.identity.email : EMAILS[any(3)];
    const auto* wish = wishOf(email);
    const auto current = wish && any(4) ? wish->password : "a wrong password";
    const auto wanted = "password " + std::to_string(m_wishes.size() + 1);
    if (isNewPassword)
        phone.write({current, wanted, wanted});
    else if (isLogin)
        phone.write({email, current});
    else
        phone.write({email, "Ann", "Smith", wanted, wanted});
    const bool isReady = std::ranges::any_of(buttonsOf(services.entrance), [&](const Button* one) {
        const auto* touched = services.stage.hit(middleOf(*one));
        return one->label() && one->label()->text() == services.texts.get(button) && touched && one->contains(*touched);
    });
    if (!isReady)
        return;
    m_story += email + "/" + (isLogin ? current : wanted) + " ";
    if (isLogin)
        choose(window, email);
    else if (services.identity.kind().empty())
        choose(window, NEW);
    if (!isLogin) {
        m_wishes.push_back({email, wanted, isNewPassword});
        window.wish = m_wishes.size();
    }
    phone.press(button);
}

// Does one thing that the screen offers.
void TwoWindows::act(Window& window)
{
    auto& phone = *window.phone;
    auto& services = phone.services();
    for (const auto text : {PopupMessage::DISCONNECT_TEXT, PopupMessage::WEAK_CONNECTION})
        if (phone.sees(text) && phone.sees(PopupMessage::DISCONNECT_BUTTON))
            return phone.press(PopupMessage::DISCONNECT_BUTTON);
    if (!services.popups.isEmpty()) // they lie above the notices that follow
        return phone.goBack();
    const std::pair<std::string_view, std::string_view> notices[]{{GUEST_FIRSTTIME_TITLE, GeneralUIMessage::BUTTON_OK},
        {NOLVAR_CHANGEPW_SUCCESS, GeneralUIMessage::BUTTON_OK}, {GUEST_WARNING_TITLE, GUEST_WARNING_BTN_NO}};
    for (const auto& [text, button] : notices)
        if (phone.sees(text) && phone.sees(button))
            return phone.press(button);
    if (phone.sees(GeneralUIMessage::CONNECTING))
        return;
    if (phone.sees(LOGIN_GUEST)) {
        if (!m_isResting && any(2))
            return phone.press(any(2) ? LOGIN_NOLVAR : LOGIN_NOLVAR_CREATE);
        choose(window, GUEST);
        return phone.press(LOGIN_GUEST);
    }
    for (const auto button : {NOLVAR_CREATE_BUTTON, NOLVAR_LOGIN_BUTTON, NOLVAR_CHANGEPW_BUTTON})
        if (phone.sees(button)) {
            if (!m_isResting && any(4))
                return fill(window, button);
            if (button == NOLVAR_CREATE_BUTTON)
                window.wish = 0; // What has not been sent goes with the form.
            return phone.goBack();
        }
    if (!isFree(window))
        return;
    if (any(6) == 0) {
        choose(window, "");
        phone.logOut();
    } else if (services.identity.kind() == AuthenticationType::GUEST) {
        services.screens.dispatch(Screens::GUEST_WARNING);
        phone.pass(1);
        phone.press(GUEST_WARNING_BTN_NV);
    } else {
        services.screens.dispatch(Screens::CHANGE_PASSWORD);
    }
}

void TwoWindows::step()
{
    auto& window = m_windows[any(2)];
    m_story += "\n" + std::to_string(&window - m_windows) + ": ";
    if (!window.phone) {
        m_story += "opens ";
        window = {std::make_unique<PlayerPhone>(m_server, (m_folder.path / "phone").string()), LAST};
    } else if (any(12) == 0) {
        m_story += "ends ";
        window.phone.reset();
    } else if (any(12) == 0) {
        m_story += "loses its link ";
        window.phone->loseLink();
    } else {
        if (any(3) == 0) {
            window.phone->troubles.clear();
            for (int calls = 1 + any(6); calls > 0; --calls)
                window.phone->troubles.push_back({"Service", PoorReception::Fault(std::max(0, any(9) - 3))});
        }
        act(window);
        CAPTURE(m_story);
        look(window); // If he is in already, m_last must know him before anybody who comes in later.
    }
    pass(any(4) ? 1 + any(3) : any(60));
}

void TwoWindows::pass(int seconds)
{
    for (; seconds > 0; --seconds)
        for (auto& window : m_windows)
            if (window.phone) {
                window.phone->pass(1);
                CAPTURE(m_story);
                CAPTURE(wordsOn(window.phone->services().stage));
                look(window);
            }
}

void TwoWindows::read(Window& window)
{
    const auto& services = window.phone->services();
    const auto& identity = services.identity;
    std::set<std::string> all;
    for (const Node* layer : {&static_cast<const Node&>(services.entrance), &static_cast<const Node&>(services.popups)})
        for (const auto* label : allOf<Label>(*layer))
            all.insert(label->text());
    const auto isTold = [&](std::string_view key) {
        const auto text = services.texts.get(key, {{std::string(Placeholder::EMAIL), identity.email}});
        return all.contains(text) && !window.told.contains(text);
    };
    if (isTold(NOLVAR_CHANGEPW_SUCCESS) || isTold(NEW_LOGIN)) {
        m_story += "(yes) ";
        const auto* wish = wishOf(identity.email);
        CHECK((wish && (wish->email == identity.email || number(*wish) >= window.wish)));
        m_told.insert(identity.email);
    }
    for (const bool isNewPassword : {false, true})
        if (isTold(isNewPassword ? FAILURE_NOLVAR_CHANGEPW : FAILURE_NOLVAR_CREATE)) {
            m_story += "(no) ";
            const bool isHere = window.wish > 0 && !services.entrance.children().empty(); // in the form that he has sent
            const auto refused = std::find_if(m_wishes.rbegin(), m_wishes.rend(), [&](const Wish& one) {
                const bool isHis = !isNewPassword || one.email == identity.email;
                return isHere ? number(one) == window.wish : one.isNewPassword == isNewPassword && isHis && !one.isKnown;
            });
            CHECK((refused != m_wishes.rend() && !m_server.opens(refused->email, refused->password)));
        }
    if (isTold(FAILURE_NOLVAR_LOGIN_OTHER))
        CHECK_FALSE(m_server.opens(identity.email, identity.password()));
    window.told = std::move(all);
}

void TwoWindows::look(Window& window)
{
    read(window);
    const bool hasToChoose = window.phone->sees(LOGIN_GUEST) || window.phone->sees(NOLVAR_LOGIN_SUBTITLE);
    if (hasToChoose && window.user >= 0) { // without having asked for it
        m_story += "(out) ";
        CHECK(m_server.userOf(window.email, window.password) != window.user);
        window.user = -1;
    }
    auto& identity = window.phone->services().identity;
    const auto user = identity.userId();
    if (user == Identity::UNKNOWN || identity.kind().empty()) // he has left, and the next one is on his way in
        return;
    if (!std::exchange(window.isKnown, true)) {
        if (window.choice == LAST && m_last >= 0)
            CHECK(user == m_last);
        m_last = user;
    }
    const bool isGuest = identity.kind() == AuthenticationType::GUEST;
    window.email = isGuest ? identity.deviceId() : identity.email;
    window.password = isGuest ? window.email : identity.password(); // a guest's device id is also his password
    if (auto* wish = wishOf(window.email); wish && wish->email == window.email && wish->password == window.password) {
        wish->isKnown = true;
        m_known.insert(user);
    }
    if (!isIn(window))
        return;
    CHECK(window.phone->userId() == user);
    if (window.user < 0) {
        m_story += "(is " + std::to_string(user) + ") ";
        const auto knows = [this](std::int64_t one) { return m_known.contains(one) || m_told.contains(m_server.emailOf(one)); };
        if (isGuest || window.choice == GUEST)
            CHECK((m_guest < 0 || user == m_guest || knows(m_guest))); // No new guest takes the place of one whom he has lost.
        else if (window.choice != LAST)
            CHECK((window.choice == NEW ? knows(user) || m_server.emailOf(user) == window.email
                                        : m_server.emailOf(user) == window.choice));
    }
    CHECK((window.user < 0 || user == window.user));
    window.user = user;
    if (isGuest)
        m_guest = user;
}

void TwoWindows::rest()
{
    m_isResting = true;
    m_story += "\nrests ";
    for (auto& window : m_windows)
        if (window.phone)
            window.phone->troubles.clear();
    pass(60); // what is under way ends
    for (auto& window : m_windows)
        if (window.phone)
            window.phone->loseLink(); // The next login tells him what has become of all that has had no answer.
    pass(60);
    for (auto& window : m_windows) {
        for (int i = 0; window.phone && !isFree(window) && i < 10; ++i) {
            act(window);
            pass(4);
        }
        CAPTURE(m_story);
        CHECK((!window.phone || isFree(window)));
    }
    for (const auto& email : EMAILS)
        if (m_server.parts->casino.accounts.byIdentifier(practice::Branded, email)) {
            const auto* wish = wishOf(email);
            CAPTURE(m_story);
            CHECK((wish && (wish->email == email || m_told.contains(email))));
        }
}
}

// WINDOWS="7 1000" begins with seed 7, and takes 1000 of them.
TEST_CASE("shell: whatever a player does in two windows, each tells him the truth about his account, and it is his")
{
    const PossibleLog warnings("WARN "), errors("ERROR ");
    unsigned seed = 1, count = 3;
    if (const char* wanted = std::getenv("WINDOWS"))
        std::istringstream(wanted) >> seed >> count;
    for (; count > 0; --count, ++seed) {
        CAPTURE(seed);
        TwoWindows windows(seed);
        for (int i = 0; i < 30; ++i)
            windows.step();
        windows.rest();
    }
}
