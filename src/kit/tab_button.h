#pragma once
#include "kit/click_button.h"

// A tab at the edge of its page. Pressed, it grows a little, and only away from the page.
class TabButton final : public ClickButton {
public:
    enum class PageIs { Above, Below };
    TabButton(Resources& resources, PageIs page)
        : ClickButton(resources, AppSound::OPTIONS_SLIDE)
        , m_page(page)
    {
    }
    void setTabs(std::string_view art, std::string_view selectedArt, const Insets& edges);

private:
    Rectangle skinBox(Look look) const override;

    PageIs m_page;
};

// With a picture, below a page of options. There may be another one for when it is selected.
std::unique_ptr<TabButton> optionsTab(Resources& resources, std::string_view icon);

// With its title below the picture, above a page of options.
std::unique_ptr<TabButton> titledTab(Resources& resources, std::string_view icon, std::string title);
