#pragma once
#include "display/images.h"
#include "kit/text_box.h"
#include "model/game_catalogue.h"

// A tile is a picture with its corners, or a round one on a plate.
enum class TileShape { Rectangle, Round };

// The picture of a game, drawn about its middle, with what the player is to know: the game is new to him, or a hand waits there.
class GameIcon final : public Node {
public:
    GameIcon(Resources& resources, TileShape shape, Size standIn) // the latter: of a picture that is missing
        : m_resources(resources)
        , m_shape(shape)
        , m_size(standIn)
    {
    }
    void show(int gameId, const Game* game); // none: the server does not have it
    void setLit(bool lit);
    Size size() const { return m_size; } // of the picture alone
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
    std::optional<Lifetime> m_pulse; // while it is lit
    Node *m_question = nullptr, *m_new = nullptr;
    Image *m_cover = nullptr, *m_cards = nullptr, *m_plate = nullptr;
    Label *m_first = nullptr, *m_second = nullptr;
    TextBox* m_newText = nullptr;
};
