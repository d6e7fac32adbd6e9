#include "shell/flying_coins.h"
#include "display/flight.h"
#include "display/images.h"
#include "kit/art_names.h"

namespace {
constexpr int COUNT = 9;
constexpr double SECONDS = 1, LAST_START = 0.25;
constexpr float SCATTER = 200; // stage pixels each way
// Coins are small where they start and land, and large between.
constexpr float END_SCALE = 0.2f, LEAST_SCALE = 1, MOST_SCALE = 1.5f;

Point middleOf(const Node& node, const Node& space)
{
    const auto bounds = node.bounds(space);
    return {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}
}

void FlyingCoins::fly(const Node& from, const Node& to, std::function<void()> landed)
{
    const auto texture = m_store.texture(Art::COIN_PARTICLE);
    auto* stage = m_layer.stage();
    if (!stage)
        return;
    const auto start = middleOf(from, m_layer), end = middleOf(to, m_layer);
    for (int i = COUNT; i-- > 0;) { // the coin that leaves first lies on top
        auto& coin = m_layer.add<Image>(texture);
        coin.setTouchable(false);
        coin.setPivot({texture->size.width / 2, texture->size.height / 2});
        coin.setPosition(start.x, start.y);
        coin.setScale(END_SCALE);
        coin.setRotation(between(0, 6.28f)); // any angle, in radians
        const float scale = between(LEAST_SCALE, MOST_SCALE), side = between(-1, 1) < 0 ? -1 : 1; // -1: turns over on its way
        const Point through{start.x + between(-SCATTER, SCATTER), start.y + between(-SCATTER, SCATTER)};
        ::fly(stage->motion(), coin, {.seconds = SECONDS, .delay = LAST_START * i / (COUNT - 1), .ease = Ease::InOut},
            {through, scale * side, scale}, {end, END_SCALE, END_SCALE}, [&coin, isLast = i == COUNT - 1, landed] {
                coin.remove();
                if (isLast && landed)
                    landed();
            });
    }
}
