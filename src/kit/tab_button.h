#pragma once
#include "kit/click_button.h"

// A tab at the edge of its page. While it is pressed, it is a little larger, but only away from the page.
class TabButton final : public ClickButton {
public:
    enum class PageIs { Above, Below };
    TabButton(Resources& resources, PageIs page)
        : ClickButton(resources, AppSound::OPTIONS_SLIDE)
        , m_page(page)
    {
    }
    void setArt(std::string_view art, std::string_view selectedArt, const Insets& edges);

private:
    Rectangle skinBox(Look look) const override;

    PageIs m_page;
};

// Makes a tab with a picture, below a page of options. There may be a second picture for the selected tab.
std::unique_ptr<TabButton> optionsTab(Resources& resources, std::string_view icon);

// Makes a tab with a title below its picture, above a page of options.
std::unique_ptr<TabButton> titledTab(Resources& resources, std::string_view icon, std::string title);
