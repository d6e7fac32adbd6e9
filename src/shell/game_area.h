#pragma once
#include "core/resources.h"
#include "display/node.h"

// The place of the lobby or the open game: the whole stage or, in a page, the column in its middle. There, a game has a line at
// each side.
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
