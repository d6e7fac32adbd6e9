#include "shell/game_loading_screen.h"
#include "assets/art_files.h"
#include "core/texts.h"
#include "kit/buttons.h"
#include "kit/keys.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include "kit/text_keys.h"

void GameLoadingScreen::build()
{
    LoadingScreen::build();
    constexpr float TitleTop = 50, LineHeight = 1.2f; // the line's height is a multiple of the font's size
    const auto& texts = m_resources.texts;
    const float top = m_resources.pick(180.f, 180.f, 100.f), textSize = m_resources.pick(24.f, 24.f, 16.f);
    const float left = roundHalfUp((size().width - columnWidth()) / 2);

    const float titleSize = m_resources.pick(32.f, 32.f, 28.f);
    contents()
        .add<TextBox>(
            m_resources, Size{columnWidth(), LineHeight * titleSize}, boldText(titleSize), texts.get(GameRulesMessage::TITLE))
        .setPosition(left, TitleTop);

    auto& icon = contents().add(picture(m_resources, m_resources.artFiles.lobbyIcon(m_gameId)));
    icon.setPosition(left, top);
    float end = size().height - PADDING;
    if (m_resources.app.form == FormFactor::Web)
        end = waitInPage() - PADDING;
    if (m_keys) {
        m_keys->setWidth(columnWidth());
        m_keys->validate();
        end -= m_keys->height() + 2 * PADDING;
    }
    auto& rules = contents().add<TextBox>(m_resources, Size{columnWidth() - icon.width() - 3 * PADDING, end - top},
        plainText(textSize, 0xFFFFFF, Align::Left), texts.get(GameRulesMessage::rules(m_gameId)), TextBox::Lines::Wrapped);
    rules.setVerticalAlign(VerticalAlign::Top);
    rules.setPosition(roundHalfUp((size().width + columnWidth()) / 2 - rules.width()), top);
    if (m_keys) {
        rules.validate();
        const float above = std::max(top + rules.label().height(), icon.y() + icon.height());
        contents().add(std::move(m_keys)).setPosition(left, roundHalfUp(above + 2 * PADDING));
    }
}

// Adds the waiting text, and returns its top. Later the play button stands there, which the space bar presses, too.
float GameLoadingScreen::waitInPage()
{
    m_loading = &addLoadingText();
    m_resources.keys.on(*this, [this](const KeyEvent& event) {
        if (event.code == Keys::PRESS && closer())
            closeUnlessBusy();
    });
    return m_loading->y();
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
    if (m_loading) {
        m_loading->setVisible(false);
        play.setPosition(
            roundHalfUp((size().width - play.width()) / 2), roundHalfUp(size().height - 2 * PADDING - play.height()));
    } else {
        play.setPosition(
            roundHalfUp(size().width - 4 * PADDING - play.width()), roundHalfUp(size().height - 6 * PADDING - play.height()));
    }
}
