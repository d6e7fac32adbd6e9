#include "shell/game_loading_screen.h"
#include "assets/art_files.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"

void GameLoadingScreen::build()
{
    LoadingScreen::build();
    constexpr float TitleTop = 50;
    const auto& texts = m_resources.texts;
    const float top = m_resources.pick(180.f, 180.f, 100.f), textSize = m_resources.pick(24.f, 24.f, 16.f);
    const float left = roundHalfUp((size().width - columnWidth()) / 2);

    const float titleSize = m_resources.pick(32.f, 32.f, 28.f);
    contents()
        .add<TextBox>(m_resources, Size{columnWidth(), 1.2f * titleSize}, boldText(titleSize), texts.get(GameRulesMessage::TITLE))
        .setPosition(left, TitleTop);

    auto& icon = contents().add(picture(m_resources, m_resources.artFiles.lobbyIcon(m_gameId)));
    icon.setPosition(left, top);
    const Size room{columnWidth() - icon.width() - 3 * PADDING, size().height - top - PADDING};
    auto& rules = contents().add<TextBox>(m_resources, room, plainText(textSize, 0xFFFFFF, Align::Left),
        texts.get(GameRulesMessage::rules(m_gameId)), TextBox::Lines::Wrapped);
    rules.setVerticalAlign(VerticalAlign::Top);
    rules.setPosition(roundHalfUp((size().width + columnWidth()) / 2 - room.width), top);
}

void GameLoadingScreen::showPlayButton()
{
    if (closer())
        return;
    if (auto* running = animation())
        running->remove();
    const auto text = m_resources.texts.get(GameRulesMessage::PLAY_BUTTON);
    auto& play = setCloser(contents().add(textButton(m_resources, text, m_resources.pick(20.f, 20.f, 14.f))));
    play.validate();
    play.setPosition(
        roundHalfUp(size().width - 4 * PADDING - play.width()), roundHalfUp(size().height - 6 * PADDING - play.height()));
}
