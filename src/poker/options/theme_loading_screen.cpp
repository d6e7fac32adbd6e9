#include "poker/options/theme_loading_screen.h"
#include "kit/measures.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "poker/options/theme_choices.h"
#include "poker/text_keys.h"

void ThemeLoadingScreen::build()
{
    LoadingScreen::build();
    const ThemeChoices themes(m_resources, m_files);
    const int theme = m_files.wanted().theme, index = themes.indexOf(theme);
    const auto chosen = index < 0 ? ThemeChoices::Theme() : themes.all()[std::size_t(index)];
    const float fontSize = m_resources.pick(32.f, 32.f, 16.f), gap = m_resources.pick(4.f, 4.f, 2.f) * PADDING;

    auto& picture = contents().add<Image>(themes.picture(theme));
    auto& text = contents().add<TextBox>(m_resources, Size{columnWidth(), 3 * fontSize}, plainText(fontSize),
        m_resources.texts.get(GameOptionMessage::SKIN_LOADING_TEXT, chosen.nameValue()), TextBox::Lines::Wrapped);
    text.setVerticalAlign(VerticalAlign::Top);
    text.validate();
    const float top = roundHalfUp((size().height - picture.height() - gap - text.label().height()) / 2);
    picture.setPosition(roundHalfUp((size().width - picture.width()) / 2), top);
    text.setPosition(roundHalfUp((size().width - columnWidth()) / 2), top + picture.height() + gap);
    if (m_resources.app.form == FormFactor::Web) // as on the screen that waits for a game
        addLoadingText();
}
