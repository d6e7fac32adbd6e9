#pragma once
#include "kit/question.h"
#include "poker/round.h"

class PokerController;
class TableView;

// What all of an open game draws with and plays by.
struct TableRules {
    TableLook look;
    Paylines paylines;
};

// One game from the moment that its set-up is known until the player leaves it: the round, and what shows it. The rules come
// first, since they must outlast the nodes.
class OpenTable final : private TableRules, public Node {
public:
    OpenTable(PokerController& module, int gameId, float headerHeight, TableRules rules)
        : TableRules(std::move(rules))
        , m_module(module)
        , m_gameId(gameId)
        , m_headerHeight(headerHeight)
    {
    }
    int gameId() const { return m_gameId; }
    Round& round() { return *m_round; }
    void start(); // once it is on the stage
    void togglePaytable();

private:
    void build() override;
    void relay();
    void checkAutoHold();

    PokerController& m_module; // which tells the shell
    int m_gameId;
    float m_headerHeight;
    std::optional<Round> m_round; // ends at once when the table is removed, whatever is under way
    TableView* m_view = nullptr;
    Opened<Question> m_question;
};
