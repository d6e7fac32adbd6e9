#pragma once
#include "display/node.h"
#include "poker/table_look.h"

class Label;
class SoundController;

// The two lines of text over the cards in a double-up, and its music, which plays until the double-up is lost or over. The
// origin is the upper left corner of the lower line.
class DoubleUpWords final : public Node {
public:
    DoubleUpWords(const TableLook& look, float width)
        : m_look(look)
        , m_width(width)
    {
    }
    ~DoubleUpWords() override { stopMusic(); }
    void setMusic(bool plays);
    void stopMusic(); // until another theme has come

private:
    void build() override;
    Label& addLine(std::string_view key, float size, Colour colour, float shadow);
    void playMusic();

    const TableLook& m_look;
    float m_width;
    bool m_hasMusic = false; // also while another theme loads, when it is not heard
    std::shared_ptr<SoundController> m_music;
};
