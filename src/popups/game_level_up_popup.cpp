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
    const auto& awards = addAwards();

    const auto colour = m_resources.skin.colour("PopupLevelupText");
    const auto text = [&](std::string_view key) { return m_resources.texts.get(key); };
    const auto message = plainText(m_resources.pick(28.f, 38.f, 20.f), colour);
    constexpr float LineHeight = 1.2f; // of the font's size
    const float messageHeight = std::floor(LineHeight * message.size), large = m_resources.pick(72.f, 86.f, 44.f);
    auto level = levelLine(awards.width(),
        make<Label>(m_resources.fonts, boldText(large, colour), text(PopupMessage::LEVELUP_GAME_TEXT2)),
        make<Label>(m_resources.fonts, boldText(large), grouped(m_levelUp.level)), 2 * PADDING);
    const float y = std::max(0.f, std::floor((awards.y() - messageHeight - level->height()) / 2));
    contents()
        .add<TextBox>(m_resources, Size{awards.width(), messageHeight}, message, text(PopupMessage::LEVELUP_GAME_TEXT1))
        .setPosition(awards.x(), y);
    contents().add(std::move(level)).setPosition(awards.x(), y + messageHeight);
}

Node& GameLevelUpPopup::addAwards()
{
    std::vector<Awards::Award> list;
    if (m_levelUp.credits > 0)
        list.push_back(Awards::credits(m_resources, m_levelUp.credits));
    if (m_levelUp.lobbyCredits > 0)
        list.push_back([this](Node& box, Size room) { addLobbyCredits(m_resources, m_levelUp, box, room); });
    auto& awards = contents().add<Awards>(m_resources,
        AwardsLook{.frame = Art::POPUP_LEVEL_AWARDED_CONTAINER_GAME,
            .size = m_resources.pick(Size{420, 140}, Size{504, 168}, Size{260, 87}),
            .titleHeight = m_resources.pick(33.f, 40.f, 20.f),
            .titleSize = m_resources.pick(18.f, 20.f, 10.f),
            .gap = m_resources.pick(20.f, 20.f, 10.f),
            .gapAbove = m_resources.pick(10.f, 10.f, 6.f)},
        std::move(list));
    awards.setPosition(2 * PADDING, size().height - awards.height() - m_resources.pick(20.f, 20.f, 10.f));
    return awards;
}
