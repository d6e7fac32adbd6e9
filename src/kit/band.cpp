#include "kit/band.h"
#include "assets/skin.h"
#include "kit/art_names.h"
#include "kit/pictures.h"
#include <cmath>

namespace {
// Returns the width of the edges that keep their size when the picture is stretched: 30 pixels, or less in a small picture.
float fixedEdge(Size size)
{
    constexpr float Middle = 4; // at least so much of the picture is stretched
    float edge = 30;
    if (size.width <= 2 * edge)
        edge = std::floor((size.width - Middle) / 2);
    if (size.height <= 2 * edge)
        edge = std::floor((size.height - Middle) / 2);
    return edge;
}
}

void Band::build()
{
    const auto& skin = m_resources.skin;
    const bool isLobbyPicture = !m_resources.assets.findTexture(m_art);
    const auto texture = m_resources.assets.texture(isLobbyPicture ? Art::LOBBY_GAMES_BACKGROUND : m_art);
    const auto kind
        = m_resources.pick("LobbyGamesBackgroundTypeMobile", "LobbyGamesBackgroundTypeMobile", "LobbyGamesBackgroundTypeWeb");
    float scale = 1;
    if (!isLobbyPicture || skin.word(kind) == "tile") {
        scale = m_size.height / texture->size.height;
        m_picture = &add<TiledImage>(texture, scale);
    } else {
        const float edge = fixedEdge(texture->size);
        m_picture = &add<SlicedImage>(texture, Insets{edge, edge, edge, edge});
    }
    // The lines in other pictures are as high as those in the lobby's.
    m_border = std::floor(float(skin.numberForForm("LobbyGamesBorderDim")) * scale);
    invalidate();
}
