#include "lobby/game_icon.h"
#include "assets/art_files.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "lobby/art_names.h"
#include "lobby/text_keys.h"

void GameIcon::build()
{
    setTouchable(false);
    m_picture = &add<Image>(nullptr);
    m_glow = &add(picture(m_resources, Art::LOBBY_GAME_GLOW));
    m_glow->setVisible(false);
    addQuestion();
    addNewMark();
}

void GameIcon::addQuestion()
{
    m_question = &add<Node>();
    m_cover = &m_question->add<Image>(m_resources.assets.findTexture(Art::LOBBY_GAME_COVER));
    m_cards = &m_question->add(picture(m_resources, Art::LOBBY_CONTINUE_ICON));
    const auto addLine = [this](std::string_view text, float fontSize) {
        auto& line = m_question->add<Label>(m_resources.fonts, boldText(fontSize), m_resources.texts.get(text));
        line.on(RESIZE, lifetime(), [this] { invalidate(); });
        return &line;
    };
    m_questionLine1 = addLine(LobbyMessage::CONTINUE_HAND_LINE1, m_resources.pick(16.f, 20.f, 12.f));
    m_questionLine2 = addLine(LobbyMessage::CONTINUE_HAND_LINE2, m_resources.pick(22.f, 26.f, 15.f));
}

void GameIcon::addNewMark()
{
    m_new = &add<Node>();
    m_newPlate = &m_new->add(picture(m_resources, Art::LOBBY_GAME_NEW));
    const bool isRound = m_shape == TileShape::Round;
    const Size room{
        std::trunc(m_newPlate->width() * (isRound ? 0.7f : 1)), std::trunc(m_newPlate->height() * (isRound ? 0.8f : 1))};
    m_newText = &m_new->add<TextBox>(m_resources, room,
        boldText(m_resources.pick(16.f, 20.f, 11.f), m_resources.skin.colour("LobbyGameNew")),
        m_resources.texts.get(LobbyMessage::NEW_GAME));
    m_newText->setX(roundHalfUp((m_newPlate->width() - room.width) / 2));
}

void GameIcon::show(int gameId, const Game* game)
{
    const auto name = m_resources.artFiles.lobbyIcon(gameId);
    m_picture->setTexture(m_resources.assets.texture(name));
    if (const auto found = m_resources.assets.findTexture(name))
        m_size = found->size;
    if (!m_resources.assets.findTexture(Art::LOBBY_GAME_COVER)) { // the game's picture is its own cover, all dark
        m_cover->setTexture(m_picture->texture());
        m_cover->setTint(0);
        m_cover->setAlpha(0.8f);
    }
    for (auto* line : {m_questionLine1, m_questionLine2})
        line->setMaxWidth(m_size.width);
    m_new->setVisible(game && game->playerContext && game->playerContext->isNew);
    const auto isHis = [this](const GameInstance& hand) { // not one that he plays on another device
        return hand.session.empty() || hand.session == m_resources.model.player.session;
    };
    m_question->setVisible(game && std::any_of(game->incomplete().begin(), game->incomplete().end(), isHis));
    invalidate();
}

void GameIcon::setLit(bool lit)
{
    if (lit == m_pulse.has_value())
        return;
    m_glow->setVisible(lit);
    m_pulse.reset();
    if (lit)
        m_resources.stage.motion().tween(m_pulse.emplace(), {.seconds = 0.6, .yoyo = true, .endless = true}, 1, 0.65f,
            [this](float alpha) { m_glow->setAlpha(alpha); });
}

void GameIcon::measure()
{
    const float left = roundHalfUp(-m_size.width / 2), top = roundHalfUp(-m_size.height / 2), bottom = top + m_size.height;
    m_picture->setPosition(left, top);
    const auto centre = [&](Node& node) { node.setX(roundHalfUp(left + (m_size.width - node.width()) / 2)); };

    for (auto* part : {m_glow, m_cover}) {
        centre(*part);
        part->setY(roundHalfUp(top + (m_size.height - part->height()) / 2));
    }
    float y = -(m_cards->height() + PADDING + m_questionLine1->height() + m_questionLine2->height()) / 2;
    for (Node* part : {static_cast<Node*>(m_cards), static_cast<Node*>(m_questionLine1), static_cast<Node*>(m_questionLine2)}) {
        centre(*part);
        part->setY(roundHalfUp(y));
        y += part->height() + (part == m_cards ? PADDING : 0);
    }

    // The gap at the sides of the plate and, on a rectangular picture, also below it.
    const float inset = roundHalfUp((m_size.width - m_newPlate->width()) / 2);
    m_new->setPosition(left + inset, std::ceil(bottom - m_newPlate->height() - (m_shape == TileShape::Round ? 0 : inset)));
}
