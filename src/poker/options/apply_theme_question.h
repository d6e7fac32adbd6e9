#pragma once
#include "kit/question.h"
#include "poker/options/theme_choices.h"

// Asks whether the table shall get another theme. It shows a picture of the theme, and a notice that belongs to it.
class ApplyThemeQuestion final : public Question {
public:
    ApplyThemeQuestion(Resources& resources, const ThemeChoices::Theme& theme, TexturePtr picture, std::function<void()> cancel,
        std::function<void()> apply);

private:
    void build() override;

    TexturePtr m_picture;
    std::string m_notice; // empty for the themes that come with the game
};
