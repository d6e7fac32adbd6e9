#pragma once
#include "core/resources.h"
#include "display/node.h"
#include <functional>

struct AwardsLook {
    std::string_view frame; // art
    float titleHeight, titleSize;
    float gap, gapAbove; // around and between the boxes; above and below them
    bool isColumn = false;
};

// What a new level brings: boxes in a frame, below a title.
class Awards final : public Node {
public:
    using Award = std::function<void(Node& box, Size size)>; // puts into its box what it is

    Awards(Resources& resources, const AwardsLook& look, std::vector<Award> awards)
        : m_resources(resources)
        , m_look(look)
        , m_awards(std::move(awards))
    {
    }
    static Award credits(Resources& resources, std::int64_t amount); // in hundredths

private:
    void build() override;

    Resources& m_resources;
    AwardsLook m_look;
    std::vector<Award> m_awards;
};
