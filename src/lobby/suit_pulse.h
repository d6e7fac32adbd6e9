#pragma once
#include "controls/control.h"
#include "core/loop.h"
#include "core/resources.h"
#include "display/images.h"

// An animation behind the lobby's games: every few seconds a card suit grows from the middle and fades. Each time it is the
// next suit.
class SuitPulse final : public Control {
public:
    SuitPulse(Resources& resources, Size size);

private:
    void build() override;
    void pulse();

    Resources& m_resources;
    Timer m_pause;
    Image* m_suit = nullptr;
    std::size_t m_next = 0;
};
