#pragma once
#include "kit/question.h"
#include "poker/round.h"

class PokerController;
class TableView;

// What all parts of an open game need to draw and to play.
struct TableNeeds {
    TableLook look;
    Paylines paylines;
};

// An open game, from the moment that its set-up is known until the player leaves it. It has the round and the nodes that show
// it. TableNeeds is the first base, since it must outlast the nodes.
class OpenTable final : private TableNeeds, public Node {
public:
    OpenTable(PokerController& module, int gameId, float headerHeight, TableNeeds needs)
        : TableNeeds(std::move(needs))
        , m_module(module)
        , m_gameId(gameId)
        , m_headerHeight(headerHeight)
    {
    }
    int gameId() const { return m_gameId; }
    Round& round() { return *m_round; }
    void checkAutoHold(); // called when the table is on the stage
    void togglePaytable();

private:
    void build() override;
    void relay();

    PokerController& m_module; // the shell listens to its events
    int m_gameId;
    float m_headerHeight;
    std::optional<Round> m_round; // ends as soon as the table leaves the stage, whatever is under way
    TableView* m_view = nullptr;
    Opened<Question> m_question;
};
