#include "kit/tab_button.h"
#include "kit/art_names.h"
#include "kit/measures.h"
#include <cmath>

void TabButton::setTabs(std::string_view art, std::string_view selectedArt, const Insets& edges)
{
    for (const auto look : {Look::Up, Look::Down, Look::Selected, Look::SelectedDown}) {
        const bool isSelected = look == Look::Selected || look == Look::SelectedDown;
        setSkin(look, panel(m_resources, isSelected ? selectedArt : art, edges));
    }
}

Rectangle TabButton::skinBox(Look look) const
{
    if (look != Look::Down && look != Look::SelectedDown)
        return ClickButton::skinBox(look);
    const float height = std::floor(m_size.height * 1.05f);
    return {0, m_page == PageIs::Above ? 0 : std::ceil(m_size.height - height), m_size.width, height};
}

std::unique_ptr<TabButton> optionsTab(Resources& resources, std::string_view icon)
{
    auto tab = Node::make<TabButton>(resources, TabButton::PageIs::Above);
    const float edge = resources.pick(20.f, 20.f, 13.f);
    tab->setTabs(Art::BUTTON_TAB_DEFAULT, Art::BUTTON_TAB_SELECTED, {edge, edge, edge, edge});
    tab->setIcon(Look::Up, picture(resources, icon));
    if (const auto lit = resources.assets.findTexture(std::string(icon).append(Art::OPTIONS_LITTAB_SUFFIX)))
        tab->setIcon(Look::Selected, Node::make<Image>(lit));
    tab->setLayout({.left = PADDING, .right = PADDING, .bottom = 10}); // the picture stands five pixels above the middle
    return tab;
}
