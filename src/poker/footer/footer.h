#pragma once
#include "poker/footer/bet_stepper.h"
#include "poker/footer/deal_collect_button.h"
#include "poker/footer/level_bar.h"
#include "poker/footer/win_meter.h"
#include "poker/round.h"

// The lower edge of the table, with speed, bet, win and the main button. In a web page it also has the options and the balance,
// and keys do what the buttons do. The footer shows the state of the round. It raises DEAL_OR_DRAW, DOUBLE_UP and BET_CHANGE.
class Footer final : public Node {
public:
    Footer(const TableLook& look, const Round& round, int gameId)
        : m_look(look)
        , m_round(round)
        , m_gameId(gameId)
    {
    }
    float height() const override { return m_height; }

    void refresh(); // shows the new state of the round
    void showLevels();
    void rollWinDown(); // counts the win down to 0 while it goes into the balance
    void finishRoll();
    BetChoice& betChoice() const { return m_bet->choice(); }
    Node& winMeter() const { return *m_win; } // the coins of a win fly from here

private:
    void build() override;
    void addMeters(Node& usable, float left, float height);
    void press(const KeyEvent& key);
    std::string panelText() const; // the answer to a console command
    void addCommands();

    const TableLook& m_look;
    const Round& m_round;
    const int m_gameId;
    float m_height = 0;
    BetStepper* m_bet = nullptr;
    WinMeter* m_win = nullptr;
    BalanceMeter* m_balance = nullptr; // only in a web page
    DealCollectButton* m_deal = nullptr;
    LevelBar* m_levels = nullptr; // only in a web page
};
