#pragma once
#include "core/resources.h"
#include "display/node.h"

// Where the lobby or the open game stands: on the whole stage, in a page in the column at its middle. There a line runs down
// either side of a game.
class GameArea final : public Node {
public:
    explicit GameArea(Resources& resources)
        : m_resources(resources)
    {
    }
    void setInGame(bool inGame) { m_lines->setVisible(inGame); }

private:
    void build() override;

    Resources& m_resources;
    Node* m_lines = nullptr;
};
