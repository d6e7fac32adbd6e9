#pragma once
#include "core/loop.h"
#include "display/node.h"
#include "poker/table_look.h"

// A framed card of a SampleHand. A removed card exists until the frame ends, but it makes no more calls.
class SmallCard final : public Node {
public:
    SmallCard(const TableLook& look, int card);
    void wait(int milliseconds, Loop::Task then); // calls `then` later, and forgets what it waited for before
    void slideTo(float y, std::function<void()> then, double delay = 0); // from where it is now

private:
    void build() override;

    const TableLook& m_look;
    const int m_card;
    Timer m_wait;
    std::optional<Lifetime> m_slide;
};
