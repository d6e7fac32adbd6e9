#pragma once
#include "poker/footer/bet_stepper.h"
#include "poker/footer/deal_collect_button.h"
#include "poker/footer/level_bar.h"
#include "poker/footer/win_meter.h"
#include "poker/round.h"

// Along the lower edge of the table: speed, bet, win, and the main button; in a page also the options and the balance, and keys
// do what the buttons do. It shows how the round stands, and raises DEAL_OR_DRAW, DOUBLE_UP and BET_CHANGE.
class Footer final : public Node {
public:
    Footer(const TableLook& look, const Round& round, int gameId)
        : m_look(look)
        , m_round(round)
        , m_gameId(gameId)
    {
    }
    float height() const override { return m_height; }

    void follow(); // the round has changed
    void followLevels();
    void rollWinDown(); // to nothing: it goes into the balance
    void finishRoll();
    BetChoice& bet() const { return m_bet->choice(); }
    Node& winMeter() const { return *m_win; } // from where coins fly

private:
    void build() override;
    void addMeters(Node& usable, float left, float height);
    void press(const KeyEvent& key);
    std::string panelText() const; // for developers
    void addCommands();

    const TableLook& m_look;
    const Round& m_round;
    const int m_gameId;
    float m_height = 0;
    BetStepper* m_bet = nullptr;
    WinMeter* m_win = nullptr;
    BalanceMeter* m_balance = nullptr; // in a page
    DealCollectButton* m_deal = nullptr;
    LevelBar* m_levels = nullptr; // in a page
};
