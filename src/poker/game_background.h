#pragma once
#include "display/node.h"
#include "poker/table_look.h"

class TiledImage;

// The felt of the table: tinted by the theme, darker towards the edges, with the theme's ornaments in the upper corners.
class GameBackground final : public Node {
public:
    GameBackground(const TableLook& look, Size size)
        : m_look(look)
        , m_size(size)
    {
    }

private:
    void build() override;
    void reskin();
    Colour colour() const;

    const TableLook& m_look;
    Size m_size;
    TiledImage* m_felt = nullptr;
    Node* m_accents = nullptr;
};
