#pragma once
#include "display/node.h"
#include <cstdint>

// One way to show what a game pays.
class PaytableStyle : public Node {
public:
    enum class Highlight { New, Restored }; // Restored: in a new theme or style, and no cards come up
    virtual void highlight(int handType, const std::vector<int>& cards, Highlight kind) = 0; // -1: none
    virtual void setBet(std::int64_t bet) = 0;
    virtual void clearCards() { } // takes away the cards that have come up
    // How far the style stands below the middle of the paytable. The logo above it, or cards that come up, need room.
    virtual float distanceBelowMiddle() const = 0;
};
