#pragma once
#include "display/stage.h"
#include "kit/opened.h"
#include "kit/option_list.h"
#include "kit/question.h"
#include "poker/options/theme_choices.h"

// Lets the player choose a theme, or unlock one with a gift. `chosen` is called after he has confirmed his choice.
class ThemePage final : public OptionList {
public:
    ThemePage(Resources& resources, const TableFiles& files, std::function<void()> chosen);

private:
    void build() override;
    void measure() override;
    std::unique_ptr<List> makeList() override;
    std::unique_ptr<ListItem> makeTile() override;
    void refresh();
    std::string subtitle() const;
    void ask(int index);
    void unlock(int theme);

    Logger m_log{"OptionList", "Skin"};
    ThemeChoices m_themes;
    const int m_current; // the marked tile; -1: none, since the table shows another theme than the chosen one
    std::function<void()> m_chosen;
    Opened<Question> m_question;
    std::unique_ptr<Stage::Hold> m_touches; // keeps touches away while a gift is redeemed
};
