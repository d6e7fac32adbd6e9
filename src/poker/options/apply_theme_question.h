#pragma once
#include "kit/question.h"
#include "poker/options/theme_choices.h"

// Whether the table shall change. The player sees the theme and reads what its maker wants him to know.
class ApplyThemeQuestion final : public Question {
public:
    ApplyThemeQuestion(Resources& resources, const ThemeChoices::Theme& theme, TexturePtr picture, std::function<void()> cancel,
        std::function<void()> apply);

private:
    void build() override;

    TexturePtr m_picture;
    std::string m_footer; // none for the game's own themes
};
