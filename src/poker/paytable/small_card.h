#pragma once
#include "core/loop.h"
#include "display/node.h"
#include "poker/table_look.h"

// A framed card of a paytable's sample hand. Once it is removed it calls nobody, though it goes only when the frame ends.
class SmallCard final : public Node {
public:
    SmallCard(const TableLook& look, int card);
    void wait(int milliseconds, Loop::Task then); // in place of what it waited for
    void slideTo(float y, std::function<void()> then, double delay = 0); // from where it is now

private:
    void build() override;

    const TableLook& m_look;
    const int m_card;
    Timer m_wait;
    std::optional<Lifetime> m_slide;
};
