#pragma once
#include "display/node.h"
#include <cstdint>

// One way to show what a game pays.
class PaytableStyle : public Node {
public:
    enum class Arrive { Moving, AtOnce };
    virtual void highlight(int handType, const std::vector<int>& cards, Arrive arrive) = 0; // -1: none
    virtual void setBet(std::int64_t bet) = 0;
    virtual void clearCards() { }
    // How far below the middle the style stands: the logo, or cards that come up, need room.
    virtual float belowMiddle() const { return 0; }
};
