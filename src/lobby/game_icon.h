#pragma once
#include "display/images.h"
#include "kit/text_box.h"
#include "model/game_catalogue.h"

// The art of the lobby has either rectangular or round pictures of games.
enum class TileShape { Rectangle, Round };

// The picture of a game, with its middle at the node's origin. It also tells whether the game is new to the player, and whether
// a hand waits there.
class GameIcon final : public Node {
public:
    GameIcon(Resources& resources, TileShape shape, Size standIn) // `standIn` is the size if the picture is missing
        : m_resources(resources)
        , m_shape(shape)
        , m_size(standIn)
    {
    }
    void show(int gameId, const Game* game); // null: the server does not have this game
    void setLit(bool lit);
    Size size() const { return m_size; } // the picture's size without what lies over it
    bool isNew() const { return m_new->isVisible(); }

private:
    void build() override;
    void addQuestion();
    void addNewMark();
    void measure() override;

    Resources& m_resources;
    TileShape m_shape;
    Size m_size;
    Image *m_picture = nullptr, *m_glow = nullptr;
    std::optional<Lifetime> m_pulse; // exists while the icon is lit
    Node* m_question = nullptr; // asks whether to continue a hand that waits
    Node* m_new = nullptr;
    Image *m_cover = nullptr, *m_cards = nullptr, *m_newPlate = nullptr;
    Label *m_questionLine1 = nullptr, *m_questionLine2 = nullptr;
    TextBox* m_newText = nullptr;
};
