#include "poker/table/level_row.h"
#include "assets/art_files.h"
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
    const auto name = m_resources.artFiles.tableIcon(m_gameId).name;
    if (!m_resources.assets.findTexture(name))
        return;
    m_logo = &add(picture(m_resources, name));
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
