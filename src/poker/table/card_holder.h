#pragma once
#include "display/frame_animation.h"
#include "poker/table/card_back.h"
#include "poker/table/card_front.h"
#include "poker/table/card_front_held.h"
#include "poker/table/sparks.h"

// One of the five places on the table, with a card that turns over. The origin is that of the card; shadow, glow and badge
// reach beyond it. Each turn calls its `end` once, and does so inside the call if there is nothing to animate: when the card
// lies there already, or at turbo speed, unless one front makes way for another. A new turn stops the one under way, whose
// `end` is then never called. Only Hand uses this class, and it tells others of the end in the next frame.
class CardHolder final : public Node {
public:
    using End = std::function<void()>;
    static int flipMilliseconds(const TableLook& look); // how long a turn lasts; 0 at turbo speed

    explicit CardHolder(const TableLook& look, int index = 0) // `index` counts from the left
        : m_look(look)
        , m_index(index)
    {
    }
    void turnToFront(int card, End end = {}); // a card that lies face up turns away first, unless it is held
    void turnToBack(End end = {});
    void forceTo(int card); // lays this card face up at once

    bool isFront() const { return m_side == Side::Front; } // also while the card still turns
    bool isBack() const { return m_side == Side::Back; } // if neither is true, no card has been laid here yet
    int card() const { return m_card; } // also while the card still turns

    void setHeld(bool held);
    bool isHeld() const { return m_isHeld; }
    void setHeldInFront(bool inFront); // the badge lies over the back, too
    void setHeldButtonLocale(std::string_view key) { m_badge->setText(key); } // `key` is that of a text
    void setHighlighted(bool highlighted); // shows the glow of a win
    bool isHighlighted() const { return m_isHighlighted; }
    void removeHighlight(); // hides the glow until the next turn has ended
    void setFrontDimmed(bool dimmed) { m_front->setDimmed(dimmed); }
    void setBackDimmed(bool dimmed) { m_back->setDimmed(dimmed); }

    float width() const override { return m_back->cardSize().width; }
    float height() const override { return m_back->cardSize().height; }
    // A touch finds the card, whatever is visible of it.
    Rectangle ownBounds() const override { return {0, 0, width(), height()}; }

private:
    enum class Side { None, Back, Front };
    void build() override;
    void begin(Side side, int card, End end);
    void finish();
    void turn(CardImage& away, CardImage& in, std::initializer_list<Node*> layers, End then);
    void turnFrontToBack(End then);
    void turnBackToFront();
    void playAnimation(std::vector<TexturePtr> frames, bool isOverFront);
    void showFrame(int frame);
    void layBack();
    void layFront();
    // Shows these layers, the lowest first, and hides all others.
    void lay(std::initializer_list<Node*> layers) { lay(std::span(layers.begin(), layers.size())); }
    void lay(std::span<Node* const> layers);
    // Where the badge lies when the back is visible: below or above it. The other of the two is null.
    Node* badgeBelow() const { return m_isHeldInFront ? nullptr : m_badge; }
    Node* badgeAbove() const { return m_isHeldInFront ? m_badge : nullptr; }
    void sparkle();

    const TableLook& m_look;
    int m_index;
    Node* m_layers = nullptr;
    Image* m_glow = nullptr;
    CardFront* m_front = nullptr;
    CardBack* m_back = nullptr;
    CardFrontHeld* m_badge = nullptr;
    FrameAnimation* m_animation = nullptr; // exists only while it is visible
    Sparks* m_sparks = nullptr; // of a wild card

    Side m_side = Side::None;
    int m_card = Card::NONE;
    bool m_isHeld = false, m_isHeldInFront = false, m_isHighlighted = false;
    std::optional<Lifetime> m_turn;
    End m_end;
};
