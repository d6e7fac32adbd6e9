#include "poker/table/level_row.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "core/numbers.h"
#include "display/filters.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "poker/show_levels.h"

void LevelRow::build()
{
    setTouchable(false);
    if (m_resources.app.form != FormFactor::Web) {
        m_player = &add<LevelMeter>(m_resources, LevelMeter::Of::Player);
        m_player->setX(PADDING);
        m_game = &add<LevelMeter>(m_resources, LevelMeter::Of::Game);
        m_game->setX(roundHalfUp(m_width - PADDING - m_game->width()));
        refresh();
    }
    const auto file = m_resources.artFiles.tableIcon(m_gameId);
    if (m_resources.assets.findTexture(file.name))
        return addLogo(file.name);
    m_resources.loader.loadLater({.images = {file}}, lifetime(), [this, name = file.name] {
        addLogo(name);
        dispatch(LOGO_HAS_COME);
    });
}

void LevelRow::addLogo(std::string_view art)
{
    m_logo = &add(picture(m_resources, art));
    m_logo->setEffect(dropShadow(5, STRAIGHT_DOWN, 0, 1, 3));
    m_logo->setX(roundHalfUp((m_width - m_logo->width()) / 2));
}

void LevelRow::refresh()
{
    if (hasMeters())
        showLevels(m_resources, m_gameId, *m_player, *m_game);
}

float LevelRow::height() const
{
    return hasMeters() ? m_player->height() : m_logo ? m_logo->height() : 0;
}

void LevelRow::place(float top)
{
    setY(top);
    const float parentsEdge = -top;
    if (m_logo)
        m_logo->setY(std::max(parentsEdge, roundHalfUp((height() - m_logo->height()) / 2)));
}
