#pragma once
#include "kit/question.h"
#include "poker/options/theme_choices.h"

// Asks whether the table shall get another theme. It shows the theme and the notice of its maker.
class ApplyThemeQuestion final : public Question {
public:
    ApplyThemeQuestion(Resources& resources, const ThemeChoices::Theme& theme, TexturePtr picture, std::function<void()> cancel,
        std::function<void()> apply);

private:
    void build() override;

    TexturePtr m_picture;
    std::string m_footer; // empty for the game's own themes
};
