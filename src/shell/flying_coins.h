#pragma once
#include "assets/asset_store.h"
#include "display/stage.h"
#include <random>

// Lets coins burst out of what was won, scatter, and fly into the balance.
class FlyingCoins {
public:
    // `layer` must lie at the stage's origin, above everything else.
    FlyingCoins(const AssetStore& store, Node& layer)
        : m_store(store)
        , m_layer(layer)
    {
    }
    // The coins fly from the middle of `from` to the middle of `to`. `landed` is called when the last coin is there.
    void fly(const Node& from, const Node& to, std::function<void()> landed = {});

private:
    float between(float least, float most) { return std::uniform_real_distribution(least, most)(m_random); }

    const AssetStore& m_store;
    Node& m_layer;
    std::minstd_rand m_random;
};
