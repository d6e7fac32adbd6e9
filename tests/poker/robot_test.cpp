#include "core/numbers.h"
#include "kit/balance_text.h"
#include "poker/footer/bet_stepper.h"
#include "poker/footer/speed_button.h"
#include "poker/open_table.h"
#include "poker/table/hand.h"
#include "poker/text_keys.h"
#include "popups/reconnect_popup.h"
#include "popups/text_keys.h"
#include "shell/main_screen.h"
#include "testing/logged.h"
#include "testing/started_game.h"
#include <cstdlib>
#include <random>

namespace {
int number(const char* variable, int usual)
{
    const char* text = std::getenv(variable);
    return text ? std::atoi(text) : usual;
}

// Plays like somebody without patience, on a bad connection: by touches and the Back key. Only the tables, their
// themes and the switch for double-ups are set directly.
class Robot final {
public:
    explicit Robot(unsigned seed)
        : m_random(seed)
        , m_game(seed % 2 ? HeadlessOptions() : HeadlessOptions{.width = 1024, .height = 768, .tablet = true})
    {
    }
    void play(int hands)
    {
        constexpr int MostActs = 400; // a hand takes about ten
        for (int played = 0, acts = 0; played < hands; ++acts) {
            REQUIRE_MESSAGE(acts < MostActs, "dead end in hand " << played << ": " << m_story);
            const bool wasOpen = isHandOpen();
            act();
            pass(roll(3) == 0 ? 0 : roll(1500));
            if (!wasOpen || isHandOpen())
                continue;
            ++played;
            acts = 0;
            checkBalance();
            m_story.clear();
        }
    }
    std::string seen; // one letter for each thing that was done

private:
    int roll(int sides) { return int(m_random() % unsigned(sides)); }
    OpenTable* table() const { return firstOf<OpenTable>(m_services.stage); }
    bool isHandOpen() const { return table() && !table()->round().canChangeBet(); }
    // While an answer is under way the game's time goes with the real one, so no time limit ends too early.
    void pass(int milliseconds)
    {
        constexpr int Step = 50;
        const auto isAnswered
            = [this] { return m_services.healthMonitor.isConnected() && (!table() || !table()->round().isWaiting()); };
        for (; milliseconds >= 0; milliseconds -= Step) {
            m_game.platform->waitFor(isAnswered, Step);
            m_game.platform->pass(std::min(milliseconds, Step));
        }
    }
    void tap(const Node& node, float part = 0.5f)
    {
        const auto place = node.bounds(m_services.stage);
        m_game.platform->tap({place.x + place.width * part, place.y + place.height / 2});
    }
    bool tap(std::string_view key)
    {
        const auto* text = m_game.person->find(m_services.texts.get(key));
        if (text)
            tap(*text);
        return text;
    }

    void act();
    void pressButton();
    void pickCards();
    void openTable();
    void answerPopup(Node& popup);
    void disturb();
    void checkBalance();

    std::minstd_rand m_random;
    StartedGame m_game;
    Services& m_services = (m_game.comeIn(), m_game.services());
    std::string m_story;
};

void Robot::act()
{
    const auto did = [this](char what) { m_story += what, seen += what; };
    if (auto* popup = m_services.popups.shown())
        return did('p'), answerPopup(*popup);
    if (!table())
        return did('o'), openTable();
    const int choice = roll(100);
    if (choice < 55)
        did('b'), pressButton();
    else if (choice < 72)
        did('c'), pickCards();
    else if (choice < 76)
        did('s'), tap(*firstOf<SpeedButton>(*table()));
    else if (choice < 82)
        did('$'), tap(*firstOf<BetStepper>(*table()), roll(2) ? 0.1f : 0.9f);
    else if (choice < 93)
        did('2'), tap(MeterPanelMessage::LABEL_DOUBLE_UP_1);
    else if (choice < 94)
        did('<'), m_game.platform->back();
    else if (choice < 95)
        m_services.link.model.player.vpConfig.doubleUpEnabled = roll(4) > 0;
    else if (choice < 97)
        did('!'), disturb();
}

void Robot::pressButton()
{
    using namespace MeterPanelMessage;
    for (const auto key : {BUTTON_DEAL, BUTTON_DRAW, BUTTON_COLLECT, BUTTON_REVEAL})
        if (tap(key))
            return;
}

void Robot::pickCards()
{
    const auto* hand = firstOf<Hand>(*table());
    for (int cards = 1 + roll(3); cards > 0; --cards)
        tap(*hand, 0.1f + 0.2f * float(roll(5)));
}

void Robot::openTable()
{
    auto* main = firstOf<MainScreen>(m_services.stage);
    REQUIRE(main);
    m_services.settings.set(Setting::POKER_SKIN_ID, roll(4)); // any theme
    if (main->game().state() == OpenGame::State::Lobby)
        main->game().open(GameType::VideoPoker, 1 + roll(8));
    m_game.until([this] { return table(); });
}

void Robot::answerPopup(Node& popup)
{
    if (dynamic_cast<ReconnectPopup*>(&popup))
        tap(PopupMessage::DISCONNECT_BUTTON);
    else
        m_game.platform->back();
    pass(400);
}

void Robot::disturb()
{
    const auto user = m_services.link.model.player.userId;
    const int types[]{VPDealRequest::MESSAGE_TYPE.id, VPDrawRequest::MESSAGE_TYPE.id, VPCompleteGameRequest::MESSAGE_TYPE.id,
        VPDoubleUpDealRequest::MESSAGE_TYPE.id, VPDoubleUpSelectRequest::MESSAGE_TYPE.id};
    switch (roll(3)) {
    case 0:
        m_game.turnSwitch("link", {{"player", user}, {"do", "close"}});
        break;
    case 1:
        m_game.turnSwitch("reply", {{"type", types[roll(5)]}, {"code", "lost"}});
        break;
    default: // a call, or one so long that the session ends
        m_game.platform->setActive(false);
        const int away = roll(2) ? 500 : 200'000;
        m_game.world.moveClock(away);
        m_game.platform->pass(away);
        m_game.platform->setActive(true);
    }
}

void Robot::checkBalance()
{
    std::int64_t balance = 0;
    const auto agrees = [&] {
        balance = m_game.setPlayer(Json::object())["balance"];
        return firstOf<BalanceText>(m_services.stage)->text() == moneyText(balance);
    };
    for (int tries = 0; tries < 40 && !agrees(); ++tries) {
        if (auto* popup = m_services.popups.shown())
            answerPopup(*popup);
        pass(250);
    }
    CHECK_MESSAGE(agrees(), "after " << m_story);
    if (balance < 50'000)
        m_game.setPlayer({{"balance", 1'000'000}});
}
}

// ROBOT_SEED repeats a run, ROBOT_HANDS makes it longer.
TEST_CASE("robot: whatever is touched, every hand comes to its end, and the balance is the server's")
{
    const BothManners manners;
    const PossibleLog refused(" failed! error="); // what was carried out already
    const int seed = number("ROBOT_SEED", 1), hands = number("ROBOT_HANDS", 40);
    CAPTURE(seed);
    Robot robot{unsigned(seed)};
    robot.play(hands);
    MESSAGE(robot.seen);
}
