#pragma once
#include "core/resources.h"
#include "display/node.h"
#include <functional>

struct AwardsLook {
    std::string_view frame; // art
    Size size; // of the frame; see frameSize()
    float titleHeight, titleSize; // `titleSize` is a font size
    float gap, gapAbove; // `gap` is the room beside the boxes, `gapAbove` that above and below them
    float top = 0; // of the title, below what else stands on the frame
    bool isColumn = false;
};

// What a new level brings: boxes in a frame, below a title.
class Awards final : public Node {
public:
    using Award = std::function<void(Node& box, Size size)>; // shows in `box` what the player gets

    Awards(Resources& resources, const AwardsLook& look, std::vector<Award> awards)
        : m_resources(resources)
        , m_look(look)
        , m_awards(std::move(awards))
    {
    }
    static Award credits(Resources& resources, std::int64_t amount); // in hundredths
    static Size frameSize(const Resources& resources, std::string_view frame, Size usual); // `usual` until the frame has loaded

private:
    void build() override;

    Resources& m_resources;
    AwardsLook m_look;
    std::vector<Award> m_awards;
};
