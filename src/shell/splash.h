#pragma once
#include "core/resources.h"
#include "display/node.h"

// The first thing that the player sees, until the art of the game has loaded: a picture over the whole stage, and a ring that
// turns in its corner.
class Splash final : public Node {
public:
    explicit Splash(const Resources& resources)
        : m_resources(resources)
    {
    }
    void explain(std::string text); // tells the player why it takes so long

private:
    void build() override;

    const Resources& m_resources;
};
