#include "popups/game_level_up_popup.h"
#include "assets/art_files.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "popups/art_names.h"
#include "popups/awards.h"
#include "popups/level_line.h"
#include "popups/text_keys.h"
#include "sound/sounds.h"

namespace {
constexpr float LINE_HEIGHT = 1.2f; // of the font's size

// The panel is as large as its picture if that covers nearly all of the panel.
Size panelSize(const Resources& resources)
{
    const auto fill = resources.assets.texture(Art::POPUP_LEVEL_BG_GAME)->size;
    const float width = std::min(resources.pick(802.f, 964.f, 602.f), usableWidth(resources) - 6 * PADDING);
    const float height = resources.pick(309.f, 371.f, 203.f);
    return {fill.width > 0.8f * width ? fill.width : width, fill.height > 0.8f * height ? fill.height : height};
}

PanelLook gamePanel(const Resources& resources)
{
    const bool isWeb = resources.app.form == FormFactor::Web;
    return {.size = panelSize(resources),
        .frame = Art::POPUP_LEVEL_BORDER_GAME_NORMAL,
        .fill = Art::POPUP_LEVEL_BG_GAME,
        .sound = AppSound::GAME_LEVEL_UP,
        .hasClose = isWeb,
        .closesByTouch = !isWeb,
        .closesAfter = PanelPopup::LEVEL_UP_MILLISECONDS};
}

void addLobbyCredits(Resources& resources, const GameLevelUp& levelUp, Node& box, Size size)
{
    const float height = size.height - 2 * PADDING;
    const auto centre = [&](Node& node, float x) { node.setPosition(x, roundHalfUp((size.height - node.height()) / 2)); };
    auto& coin = box.add<AmountCoin>(resources, Size{resources.pick(80.f, 100.f, 60.f), height});
    coin.setAmount(levelUp.lobbyCredits);
    centre(coin, PADDING);
    if (const auto name = resources.artFiles.levelUpIcon(levelUp.gameId); resources.assets.findTexture(name)) {
        auto& icon = box.add(picture(resources, name));
        icon.setSmooth();
        icon.setScale(std::min(1.f, height / icon.height()));
        centre(icon, size.width - PADDING - icon.width());
    }
}
}

GameLevelUpPopup::GameLevelUpPopup(Resources& resources, const GameLevelUp& levelUp)
    : PanelPopup(resources, gamePanel(resources))
    , m_levelUp(levelUp)
{
}

void GameLevelUpPopup::build()
{
    PanelPopup::build();
    if (const auto name = m_resources.artFiles.levelUpPicture(m_levelUp.gameId); m_resources.assets.findTexture(name))
        addBehindFrame(picture(m_resources, name));
    if (m_resources.assets.findTexture(Art::POPUP_LEVEL_GAME_LEVELBG))
        return addBadge();
    const auto& awards = addAwards();

    const auto colour = m_resources.skin.colour("PopupLevelupText");
    const auto text = [&](std::string_view key) { return m_resources.texts.get(key); };
    const auto message = plainText(m_resources.pick(28.f, 38.f, 20.f), colour);
    const float messageHeight = std::floor(LINE_HEIGHT * message.size), large = m_resources.pick(72.f, 86.f, 44.f);
    auto level = levelLine(awards.width(),
        make<Label>(m_resources.fonts, boldText(large, colour), text(PopupMessage::LEVELUP_GAME_TEXT2)),
        make<Label>(m_resources.fonts, boldText(large), grouped(m_levelUp.level)), 2 * PADDING);
    const float y = std::max(0.f, std::floor((awards.y() - messageHeight - level->height()) / 2));
    addText(text(PopupMessage::LEVELUP_GAME_TEXT1), message, {awards.x(), y, awards.width(), messageHeight});
    contents().add(std::move(level)).setPosition(awards.x(), y + messageHeight);
}

// The art may have a badge, which has a picture at its left and the level beside that. The badge may lie on the frame of the
// awards.
void GameLevelUpPopup::addBadge()
{
    const float left = m_resources.pick(70.f, 84.f, 55.f), top = m_resources.pick(22.f, 25.f, 15.f); // of the number's place
    const auto colour = m_resources.skin.colour("PopupLevelupText");
    const auto message = plainText(m_resources.pick(22.f, 24.f, 16.f)),
               label = boldText(m_resources.pick(16.f, 18.f, 12.f), colour);
    const float messageY = PADDING / 2, labelY = messageY + std::floor(LINE_HEIGHT * message.size),
                numberY = labelY + std::floor(LINE_HEIGHT * label.size);
    auto badge = picture(m_resources, Art::POPUP_LEVEL_GAME_LEVELBG);
    badge->setY(numberY - top);
    const auto& awards = addAwards(badge->y() + badge->height() + PADDING / 2);
    const float width = badge->width() - left, x = awards.x() + roundHalfUp((awards.width() - width) / 2);
    badge->setX(x - left);
    contents().add(std::move(badge));
    const auto& texts = m_resources.texts;
    addText(texts.get(PopupMessage::LEVELUP_GAME_TEXT1), message, {awards.x(), messageY, awards.width(), labelY - messageY});
    addText(texts.get(PopupMessage::LEVELUP_GAME_TEXT2), label, {x, labelY, width, numberY - labelY});
    addText(grouped(m_levelUp.level), boldText(m_resources.pick(38.f, 46.f, 32.f), colour),
        {x, numberY, width, m_resources.pick(68.f, 82.f, 50.f)});
}

void GameLevelUpPopup::addText(std::string text, const TextFormat& format, const Rectangle& place)
{
    contents().add<TextBox>(m_resources, Size{place.width, place.height}, format, std::move(text)).setPosition(place.x, place.y);
}

Node& GameLevelUpPopup::addAwards(float textsEnd)
{
    constexpr auto Frame = Art::POPUP_LEVEL_AWARDED_CONTAINER_GAME;
    const Size size = Awards::frameSize(m_resources, Frame, m_resources.pick(Size{420, 140}, Size{504, 168}, Size{260, 87}));
    const float y = this->size().height - size.height - m_resources.pick(20.f, 20.f, 10.f);
    std::vector<Awards::Award> list;
    if (m_levelUp.credits > 0)
        list.push_back(Awards::credits(m_resources, m_levelUp.credits));
    if (m_levelUp.lobbyCredits > 0)
        list.push_back([this](Node& box, Size room) { addLobbyCredits(m_resources, m_levelUp, box, room); });
    auto& awards = contents().add<Awards>(m_resources,
        AwardsLook{.frame = Frame,
            .size = size,
            .titleHeight = m_resources.pick(33.f, 40.f, 20.f),
            .titleSize = m_resources.pick(18.f, 20.f, 10.f),
            .gap = m_resources.pick(20.f, 20.f, 10.f),
            .gapAbove = m_resources.pick(10.f, 10.f, 6.f),
            .top = std::max(0.f, textsEnd - y)},
        std::move(list));
    awards.setPosition(2 * PADDING, y);
    return awards;
}
