#pragma once
#include "display/node.h"

// What the pointer does to nodes of any kind; buttons (controls/button.h) know all this themselves.
namespace MouseUtils {
void enable(std::initializer_list<Node*> targets); // shows the hand over them, too
void disable(std::initializer_list<Node*> targets);

struct Handlers {
    std::function<void()> click = {}, over = {}, out = {}; // "over" is for a mouse: a finger does not hover
};
// The handlers end with their owner. To remove them earlier, give them a Lifetime of their own.
void addMouseHandlers(Node& target, const Lifetime& owner, Handlers handlers);
}
