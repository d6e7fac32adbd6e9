#pragma once
#include "display/node.h"
#include <cstdint>

// One way to show what a game pays.
class PaytableStyle : public Node {
public:
    enum class Arrive { Moving, AtOnce };
    virtual void highlight(int handType, const std::vector<int>& cards, Arrive arrive) = 0; // -1: none
    virtual void setBet(std::int64_t bet) = 0;
    virtual void clearCards() { } // those that are up
    virtual float belowMiddle() const { return 0; } // how much lower it stands: the logo, or cards that come up, need room
};
