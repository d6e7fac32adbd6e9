#pragma once
#include "controls/control.h"
#include "core/resources.h"
#include "display/images.h"

// A player's picture from the social network in its frame; a silhouette until it is there, or for who has none.
class Portrait final : public Control {
public:
    Portrait(Resources& resources, std::string socialId) // empty: he is not in the social network
        : m_resources(resources)
        , m_socialId(std::move(socialId))
    {
    }

private:
    void build() override;
    void show(const TexturePtr& texture);

    Resources& m_resources;
    const std::string m_socialId;
    Image* m_picture = nullptr;
};
