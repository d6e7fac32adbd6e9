#include "popups/player_level_up_popup.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "popups/art_names.h"
#include "popups/awards.h"
#include "popups/level_line.h"
#include "popups/text_keys.h"
#include "sound/sounds.h"

namespace {
constexpr float SIDES = 60; // how much wider the panel is than the awards

Size awardsSize(const Resources& resources)
{
    return Awards::frameSize(
        resources, Art::POPUP_LEVEL_AWARDED_CONTAINER_PLAYER, resources.pick(Size{560, 150}, Size{672, 180}, Size{360, 186}));
}

PanelLook playerPanel(const Resources& resources)
{
    const bool isWeb = resources.app.form == FormFactor::Web;
    return {.size = {awardsSize(resources).width + SIDES, resources.pick(406.f, 478.f, 426.f)},
        .frame = Art::POPUP_LEVEL_BORDER_PLAYER,
        .fill = Art::POPUP_LEVEL_BG_PLAYER,
        .hasTitle = true,
        .sound = AppSound::PLAYER_LEVEL_UP,
        .hasClose = isWeb,
        .closesByTouch = !isWeb,
        .closesAfter = PanelPopup::LEVEL_UP_MILLISECONDS};
}

void addHigherBet(Resources& resources, Node& box, Size size)
{
    auto& arrow = box.add(picture(resources, Art::POPUP_LEVEL_MAXBET));
    arrow.setPosition(2 * PADDING, roundHalfUp((size.height - arrow.height()) / 2));
    const float fontSize = resources.pick(28.f, 32.f, 24.f);
    auto& dollar = box.add<TextBox>(resources, Size{arrow.width(), arrow.height()}, boldText(fontSize), "$");
    dollar.setPosition(arrow.x(), arrow.y());
    dollar.label().setEffect(outline(fontSize));

    const float left = arrow.x() + arrow.width() + PADDING, room = size.width - PADDING - left;
    auto& text = box.add<TextBox>(resources, Size{room, size.height}, plainText(resources.pick(26.f, 26.f, 18.f)),
        resources.texts.get(PopupMessage::LEVELUP_CONTENTS_MAXBET), TextBox::Lines::Wrapped);
    // The text gets as narrow as it can be without a further line, so that no word stands alone.
    text.validate();
    constexpr float Step = 5;
    const float height = text.label().height();
    float width = room;
    for (float narrower = room; narrower > room / 2 && text.label().height() == height; narrower -= Step) {
        width = narrower;
        text.setWidth(narrower - Step);
        text.validate();
    }
    text.setWidth(width);
    text.setX(left + roundHalfUp((room - width) / 2));
}
}

PlayerLevelUpPopup::PlayerLevelUpPopup(Resources& resources, const PlayerLevelUp& levelUp)
    : PanelPopup(resources, playerPanel(resources))
    , m_levelUp(levelUp)
{
}

void PlayerLevelUpPopup::build()
{
    PanelPopup::build();
    const auto& skin = m_resources.skin;
    const auto& title = titlePlace();
    addText(PopupMessage::LEVELUP_PLAYER_TITLE,
        boldText(m_resources.pick(34.f, 42.f, 24.f), skin.colour("PopupLevelupPlayerTitle")), title.y, title.height);
    const float bottom = addAwards().y();

    const auto colour = skin.colour(skin.word("PopupLevelupPlayerText").empty() ? "PopupLevelupText" : "PopupLevelupPlayerText");
    const auto message = plainText(m_resources.pick(24.f, 30.f, 20.f), colour);
    const auto label = plainText(m_resources.pick(48.f, 64.f, 46.f), colour);
    auto number = make<Label>(m_resources.fonts,
        plainText(m_resources.pick(82.f, 96.f, 58.f), skin.colour("PopupLevelupPlayerLevel")), grouped(m_levelUp.level));
    number->setEffect(dropShadow(4, DOWN_RIGHT, 0, 0.8f, 4));
    number->validate();
    auto crown = picture(m_resources, Art::POPUP_LEVEL_PLAYER_ICON);
    constexpr float DigitHeight = 0.71f; // of the font's size
    const float middle = number->baseline() - DigitHeight / 2 * number->format().size;
    crown->setY(roundHalfUp(middle - crown->height() / 2));
    auto level = levelLine(size().width, std::move(crown), std::move(number), PADDING);

    constexpr float LineHeight = 1.2f; // of the font's size
    const float top = title.bottom();
    const float messageHeight = std::floor(LineHeight * message.size), labelHeight = std::floor(LineHeight * label.size);
    const float messageY = top + std::floor((bottom - top - messageHeight - labelHeight - level->height()) / 2);
    const float labelY = messageY + messageHeight;
    addText(PopupMessage::LEVELUP_PLAYER_TEXT1, message, messageY, messageHeight);
    addText(PopupMessage::LEVELUP_PLAYER_TEXT2, label, labelY, labelHeight);
    constexpr float ToBand = 4; // the band behind the level, in the panel's picture, begins so much lower
    contents().add(std::move(level)).setY(labelY + labelHeight + ToBand);
}

void PlayerLevelUpPopup::addText(std::string_view key, const TextFormat& format, float y, float height)
{
    contents()
        .add<TextBox>(m_resources, Size{size().width - 4 * PADDING, height}, format, m_resources.texts.get(key))
        .setPosition(2 * PADDING, y);
}

Node& PlayerLevelUpPopup::addAwards()
{
    std::vector<Awards::Award> list;
    if (m_levelUp.credits > 0)
        list.push_back(Awards::credits(m_resources, m_levelUp.credits));
    if (m_levelUp.raisesBets)
        list.push_back([this](Node& box, Size room) { addHigherBet(m_resources, box, room); });
    const float gap = m_resources.pick(20.f, 20.f, 15.f);
    auto& awards = contents().add<Awards>(m_resources,
        AwardsLook{.frame = Art::POPUP_LEVEL_AWARDED_CONTAINER_PLAYER,
            .size = awardsSize(m_resources),
            .titleHeight = m_resources.pick(40.f, 50.f, 35.f),
            .titleSize = m_resources.pick(22.f, 26.f, 18.f),
            .gap = gap,
            .gapAbove = gap,
            .isColumn = m_resources.app.form == FormFactor::Web},
        std::move(list));
    awards.setPosition(SIDES / 2, size().height - awards.height() - m_resources.pick(30.f, 30.f, 20.f));
    return awards;
}
