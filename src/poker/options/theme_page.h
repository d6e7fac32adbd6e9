#pragma once
#include "display/stage.h"
#include "kit/opened.h"
#include "kit/option_list.h"
#include "kit/question.h"
#include "poker/options/theme_choices.h"

// The themes, between which the player chooses; gifts open locked ones. `chosen` is called after his yes.
class ThemePage final : public OptionList {
public:
    ThemePage(Resources& resources, const TableFiles& files, std::function<void(int theme)> chosen);

private:
    void build() override;
    void measure() override;
    std::unique_ptr<List> makeList() override;
    std::unique_ptr<ListItem> makeTile() override;
    void refresh();
    std::string subtitle() const;
    void ask(int index);
    void unlock(int theme);

    ThemeChoices m_themes;
    int m_current;
    std::function<void(int)> m_chosen;
    ::Opened<Question> m_question;
    std::unique_ptr<Stage::Hold> m_touches; // while a gift is redeemed
};
