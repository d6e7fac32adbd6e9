#pragma once
#include "kit/game_module.h"
#include "kit/opened.h"
#include "messages/poker/messages.h"
#include "poker/options/table_options.h"
#include "poker/theme_loader.h"

class OpenTable;

// The video-poker tables of one player, which he opens one after the other.
class PokerController final : public GameModule {
public:
    PokerController(Resources& resources, ThemeLoader& theme); // both serve all players
    ~PokerController() override;
    void setHeaderHeight(float height) override { m_headerHeight = height; }
    void openGame(int gameId, OnOpened done) override;
    void cancelOpen() override;
    void closeGame(std::function<void(bool isClosed)> done) override;
    bool canBeClosed() const override { return true; } // nothing is lost: the server keeps an unfinished hand

    int currentGameId() const override;
    int latestGameId() const override { return m_latestGameId; }
    void openOptions() override { openOptions(TableOptions::Tab::Themes); }
    void openOptions(TableOptions::Tab tab);
    void togglePaytable() override;
    std::unique_ptr<Control> keysPicture() override;

private:
    void goBack() override;
    void askForSetUp();
    void makeTable(const VPInitResponse& setUp);
    void fail(std::string error);

    Resources& m_resources;
    ThemeLoader& m_theme;
    float m_headerHeight = 0;
    int m_latestGameId = -1;
    std::map<int, VPInitResponse> m_setUps; // by game

    // A game that is being opened: from openGame() until its answer, or until cancelOpen().
    struct Opening {
        Lifetime lifetime;
        OnOpened done;
        std::unique_ptr<OpenTable> table;
    };
    std::unique_ptr<Opening> m_opening;
    Opened<OpenTable> m_table;
    TableOptions m_options{m_resources, m_theme, *this};
};
