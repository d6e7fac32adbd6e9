#include "poker/table/card_back.h"
#include "assets/asset_store.h"
#include "poker/table_art_names.h"

void CardBack::compose()
{
    const auto& art = m_look.resources.assets;
    const auto back = art.texture(m_look.files.cardBack()), shadow = art.texture(TableArt::CARD_SHADOW);
    m_cardSize = back->size;
    std::vector<Layer> layers;
    for (const auto& texture : {shadow, back})
        layers.push_back({texture, {0, 0, texture->size.width, texture->size.height}});
    // A dimmed card lies under its shadow, which darkens it.
    if (isDimmed())
        std::swap(layers[0], layers[1]);
    setLayers(std::move(layers), shadow->size);
}
