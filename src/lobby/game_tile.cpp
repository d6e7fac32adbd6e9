#include "lobby/game_tile.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "lobby/art_names.h"
#include "model/model.h"
#include <cmath>

TileShape GameTile::shape(const Resources& resources)
{
    return resources.skin.word("LobbyGamesGameShape") == "round" ? TileShape::Round : TileShape::Rectangle;
}

Size GameTile::size(const Resources& resources)
{
    return shape(resources) == TileShape::Round ? resources.pick(Size{250, 210}, Size{300, 255}, Size{160, 140})
                                                : resources.pick(Size{253, 220}, Size{304, 265}, Size{200, 155});
}

void GameTile::build()
{
    m_size = size(m_resources);
    setHandCursor(true);
    const bool isRound = m_shape == TileShape::Round;
    m_icon = &add<GameIcon>(m_resources, m_shape, m_size);
    addPlate();
    auto format = boldText(
        m_resources.pick(24.f, 30.f, 15.f), m_resources.skin.colour("LobbyGameLevel"), isRound ? Align::Center : Align::Right);
    format.bold = m_resources.pick(true, true, false);
    const float besideStar = m_resources.pick(0.48f, 0.48f, 0.42f); // the free part of the plate
    m_level = &add<TextBox>(m_resources, Size{besideStar * m_plate->width(), m_plate->height()}, std::move(format));

    const float widest = isRound ? m_resources.pick(77.f, 92.f, 45.f) : m_resources.pick(70.f, 80.f, 68.f);
    m_coin = &add<AmountCoin>(m_resources, Size{widest, 0}); // 0: no limit
    m_coin->setTouchable(false);
    const float whole = m_coin->bounds(*m_coin).height; // the height with the shadow
    m_coin->setPosition(-PADDING, roundHalfUp(isRound ? (m_size.height - m_coin->height()) / 2 : m_size.height - whole));
}

void GameTile::addPlate()
{
    if (m_resources.assets.findTexture(Art::LOBBY_GAME_LEVEL)) {
        m_plate = &add(picture(m_resources, Art::LOBBY_GAME_LEVEL));
    } else { // a strip that grows darker to the right
        auto& strip = add<Box>(roundHalfUp(m_size.width / 2), roundHalfUp(0.16f * m_size.height), Colour{0});
        strip.setCornerAlphas({0, 0.5f, 0, 0.5f});
        auto& star = strip.add(picture(m_resources, Art::LOBBY_ICON_GAME));
        star.setPosition(roundHalfUp(0.4f * strip.width() - star.width()), roundHalfUp((strip.height() - star.height()) / 2));
        m_plate = &strip;
    }
    m_plate->setTouchable(false);
}

void GameTile::show(std::size_t index)
{
    m_gameId = m_games[index].id;
    const auto* game = m_resources.model.catalogue.byId(m_gameId);
    const auto* data = game && game->playerContext ? &*game->playerContext : nullptr;
    m_icon->show(m_gameId, game);
    m_icon->setPosition(roundHalfUp(m_size.width / 2), std::ceil(m_icon->size().height / 2));

    m_coin->setVisible(data && data->credits > 0);
    if (m_coin->isVisible())
        m_coin->setAmount(data->credits);

    m_level->setText(grouped(data ? data->gameLevel : 0));
    // On a round picture, the word "New" stands where the level would be.
    const bool showsLevel = m_shape == TileShape::Rectangle || !m_icon->isNew();
    m_level->setVisible(showsLevel);
    m_plate->setVisible(showsLevel);
    placeLevel();
}

void GameTile::placeLevel()
{
    const float inset = m_resources.pick(12.f, 15.f, 8.f); // from the right edge of the plate to the number
    const float right = m_shape == TileShape::Round ? m_icon->x() + m_plate->width() / 2 : m_icon->x() + m_icon->size().width / 2;
    m_plate->setPosition(std::floor(right - m_plate->width()), m_size.height - m_plate->height());
    const float lower = 0.05f * m_plate->height(); // the number stands a little below the middle of the plate
    m_level->setPosition(
        roundHalfUp(m_plate->x() + m_plate->width() - m_level->width() - inset), roundHalfUp(m_plate->y() + lower));
}

void GameTile::setPressed(bool pressed)
{
    m_icon->setScale(pressed ? 1.05f : 1);
}

bool GameTile::tapped()
{
    m_choose(m_gameId);
    return false;
}
