#include "poker/game_background.h"
#include "assets/colour_text.h"
#include "kit/backdrops.h"
#include "kit/pictures.h"
#include "model/model.h"
#include "poker/table_art_names.h"

void GameBackground::build()
{
    add<Box>(m_size.width, m_size.height, Colour{0}); // hides what lies behind, so that it is not drawn
    m_felt = &add(tiles(m_look.resources, TableArt::GAME_BACKGROUND));
    m_felt->setSize(m_size.width, m_size.height);
    add<Image>(radialShade(m_size)).setTouchable(false);
    m_accents = &add<Node>();
    m_accents->setTouchable(false);
    m_look.resources.skin.on(RESKIN, lifetime(), [this] { reskin(); });
    reskin();
}

void GameBackground::reskin()
{
    m_felt->setTint(colour());
    m_accents->removeChildren();
    const auto accent = m_look.resources.assets.findTexture(TableArt::GAME_BACKGROUND_ACCENT);
    if (!accent)
        return;
    m_accents->add<Image>(accent);
    if (m_look.resources.app.form != FormFactor::Web) { // in a page, one picture has both corners
        auto& mirrored = m_accents->add<Image>(accent);
        mirrored.setScale(-1, 1);
        mirrored.setX(m_size.width);
    }
}

Colour GameBackground::colour() const
{
    // A theme from the server has a colour of its own, written as six digits.
    const auto* skin
        = TableTheme::isFromServer(m_look.theme()) ? m_look.resources.model.player.offeredVpSkin(m_look.theme()) : nullptr;
    if (!skin)
        return m_look.colours.colour("GameBackgroundColor");
    return colourFromText(skin->backgroundColor);
}
