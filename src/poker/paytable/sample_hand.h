#pragma once
#include "display/node.h"
#include "poker/table_look.h"

class SlicedImage;
class SmallCard;
class SoundController;

// The cards that are the example of a paytable's row, on a dark background. They stand behind the label of the row, and only
// what reaches above the label is visible. The origin is the upper left corner of the label.
class SampleHand final : public Node {
public:
    SampleHand(const TableLook& look, Size size) // `size` is that of the visible part
        : m_look(look)
        , m_size(size)
    {
        setTouchable(false);
    }
    ~SampleHand() override;

    enum class Stay { Shortly, Always };
    void raise(const std::vector<int>& cards, Stay stay); // one after the other
    void lower();
    void show(const std::vector<int>& cards); // at once: for a row that always shows its cards, and never raises or lowers them
    void clear(); // at once

    enum class State { Down, Up, Lowering };
    State state() const { return m_state; } // Up also while they rise

private:
    void build() override;
    void lay(const std::vector<int>& cards, float y);
    void lowerCard(std::size_t card);
    void fade(float alpha);
    void play(std::string_view sound);

    const TableLook& m_look;
    const Size m_size;
    SlicedImage* m_background = nullptr;
    Node* m_place = nullptr; // holds the cards
    std::vector<int> m_shown;
    std::vector<SmallCard*> m_cards;
    State m_state = State::Down;
    std::optional<Lifetime> m_fade;
    std::shared_ptr<SoundController> m_sound;
};
