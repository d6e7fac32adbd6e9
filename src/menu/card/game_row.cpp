#include "menu/card/game_row.h"
#include "assets/art_files.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include <numbers>

CardColumns::CardColumns(float rowWidth)
    : width(std::trunc(0.24f * rowWidth))
    , level(rowWidth - 3 * (PADDING + width))
    , biggestWin(rowWidth - 2 * (PADDING + width))
    , credits(rowWidth - PADDING - width)
{
}

GameRow::GameRow(Resources& resources, const std::vector<GameStatistics>& games, float width, Kind kind)
    : m_resources(resources)
    , m_games(games)
    , m_kind(kind)
    , m_columns(width)
    , m_closedHeight(resources.pick(74.f, 79.f, 74.f))
    , m_openHeight(resources.pick(159.f, 169.f, 139.f))
{
    m_size.width = width;
}

void GameRow::build()
{
    m_line = &add<Box>(m_size.width, hairline(m_resources), m_resources.skin.colour("PlayerCardListLine"));
    m_logo = &add<Image>(nullptr);
    m_logo->setSmooth();
    addColumns();
    if (m_kind == Kind::Poker)
        addDetails();
    setOpened(0);
}

void GameRow::addColumns()
{
    m_level = &add<CardLevel>(m_resources, m_columns.width, CardLevel::Of::Game);
    m_level->setPosition(m_columns.level, roundHalfUp((m_closedHeight - m_level->height()) / 2));
    const auto addNumber = [this](float x) {
        auto& box = add<TextBox>(m_resources, Size{m_columns.width, m_closedHeight},
            plainText(m_resources.pick(20.f, 24.f, 14.f), 0xFFFFFF, Align::Right));
        box.setX(x);
        return &box;
    };
    m_biggestWin = addNumber(m_columns.biggestWin);
    m_credits = addNumber(m_columns.credits);
}

void GameRow::addDetails()
{
    m_arrow = &add(picture(m_resources, Art::PLAYERCARD_LIST_EXPAND));
    m_arrow->setPivot({m_arrow->width() / 2, m_arrow->height() / 2});
    m_arrow->setPosition(PADDING + m_arrow->width() / 2, m_closedHeight / 2);

    m_details = &add<Node>();
    m_details->setY(m_closedHeight);
    constexpr std::string_view Labels[]{
        PlayerCardMessage::DETAILS_CREDITS, PlayerCardMessage::DETAILS_HANDS, PlayerCardMessage::DETAILS_DOUBLEWINS};
    const float height = std::floor((m_openHeight - m_closedHeight - PADDING) / 3);
    const float third = std::trunc((m_size.width - 3 * PADDING) / 3);
    for (std::size_t i = 0; i < m_values.size(); ++i) {
        const auto addText = [&](float x, float width, float fontSize, Align align, std::string text) {
            auto& box = m_details->add<TextBox>(
                m_resources, Size{width, height}, plainText(fontSize, 0xFFFFFF, align), std::move(text));
            box.setPosition(x, float(i) * height);
            return &box;
        };
        addText(2 * PADDING, 2 * third, m_resources.pick(16.f, 18.f, 12.f), Align::Left, m_resources.texts.get(Labels[i]));
        m_values[i]
            = addText(m_size.width - PADDING - third, third, m_resources.pick(20.f, 24.f, 14.f), Align::Right, std::string());
    }
}

void GameRow::show(std::size_t index)
{
    const auto& game = m_games[index];
    m_isPlayed = game.isPlayed;
    const bool isLast = index + 1 == m_games.size();
    m_line->setVisible(!isLast || m_resources.app.form != FormFactor::Web); // in a page, the list's frame ends the last row
    m_biggestWin->setText(m_isPlayed ? moneyText(game.biggestWin) : "");
    m_credits->setText(m_isPlayed ? moneyText(game.credits) : "");
    m_level->setVisible(m_isPlayed);
    if (game.hasPart)
        m_level->showWithBar(game.level);
    else
        m_level->showAlone(int(game.level));
    if (m_kind == Kind::Poker) {
        m_arrow->setVisible(m_isPlayed);
        m_values[0]->setText(moneyText(game.credits));
        m_values[1]->setText(grouped(game.hands));
        m_values[2]->setText(grouped(game.doubleUpWins));
    }
    showLogo(game.gameId, m_isPlayed);
}

void GameRow::showLogo(int gameId, bool isPlayed)
{
    const auto& files = m_resources.artFiles;
    const auto texture
        = m_resources.assets.findTexture((m_kind == Kind::Poker ? files.tableIcon(gameId) : files.slotsLogo(gameId)).name);
    m_logo->setTexture(texture); // null while the logo is still loading
    if (!texture)
        return;
    const float left = m_kind == Kind::Poker ? 2.5f * PADDING : PADDING; // a row of poker begins with an arrow
    const Size room{m_columns.level - PADDING - left, m_closedHeight - PADDING};
    m_logo->setScale(std::min(room.width / texture->size.width, room.height / texture->size.height));
    m_logo->setPosition(
        roundHalfUp(left + (room.width - m_logo->width()) / 2), roundHalfUp((m_closedHeight - m_logo->height()) / 2));
    m_logo->setAlpha(isPlayed ? 1 : 0.5f);
}

void GameRow::setPressed(bool pressed)
{
    ListItem::setPressed(pressed && hasDetails());
}

// If the row is still opening or closing, it turns back from where it is.
void GameRow::setSelected(bool selected)
{
    if (std::exchange(m_isSelected, selected) == selected)
        return;
    constexpr double Seconds = 0.2;
    const float target = selected ? 1 : 0;
    m_resources.stage.motion().tween(m_motion.emplace(), {.seconds = Seconds * std::abs(target - m_opened)}, m_opened, target,
        [this](float part) { setOpened(part); });
}

void GameRow::setOpened(float part)
{
    m_opened = part;
    const float height = roundHalfUp(m_closedHeight + (m_openHeight - m_closedHeight) * part);
    m_line->setY(height);
    resize({m_size.width, height + m_line->height()});
    if (m_kind == Kind::Slots)
        return;
    m_details->setVisible(part > 0);
    m_details->setClip(Rectangle{0, 0, m_size.width, height - m_closedHeight});
    // The picture of the arrow points down. In a closed row the arrow points to the right.
    m_arrow->setRotation((part - 1) * std::numbers::pi_v<float> / 2);
}
