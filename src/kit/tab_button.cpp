#include "kit/tab_button.h"
#include "kit/art_names.h"
#include "kit/measures.h"
#include "kit/text_formats.h"
#include <cmath>

void TabButton::setArt(std::string_view art, std::string_view selectedArt, const Insets& edges)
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
    const float height = m_size.height + std::floor(m_size.height / 20);
    return {0, m_page == PageIs::Above ? 0 : std::ceil(m_size.height - height), m_size.width, height};
}

namespace {
std::unique_ptr<TabButton> tabWithIcon(Resources& resources, std::string_view icon, TabButton::PageIs page, float edge)
{
    auto tab = Node::make<TabButton>(resources, page);
    tab->setArt(Art::BUTTON_TAB_DEFAULT, Art::BUTTON_TAB_SELECTED, {edge, edge, edge, edge});
    tab->setIcon(Look::Up, picture(resources, icon));
    if (const auto lit = resources.assets.findTexture(std::string(icon).append(Art::OPTIONS_LITTAB_SUFFIX)))
        tab->setIcon(Look::Selected, Node::make<Image>(lit));
    return tab;
}
}

std::unique_ptr<TabButton> optionsTab(Resources& resources, std::string_view icon)
{
    auto tab = tabWithIcon(resources, icon, TabButton::PageIs::Above, 20);
    tab->setLayout({.left = PADDING, .right = PADDING, .bottom = 10}); // the picture stands five pixels above the middle
    return tab;
}

std::unique_ptr<TabButton> titledTab(Resources& resources, std::string_view icon, std::string title)
{
    auto tab = tabWithIcon(resources, icon, TabButton::PageIs::Below, 13);
    tab->setHeight(50);
    tab->setLayout({.left = PADDING,
        .top = PADDING,
        .right = PADDING,
        .bottom = 5,
        .gap = std::numeric_limits<float>::infinity(),
        .icon = IconPlace::Top});
    tab->setText(plainText(8), std::move(title));
    const auto colour = resources.skin.colour("OptionsTabSelectedTextGlow");
    tab->on(REFRESH_SKIN, tab->lifetime(),
        [button = tab.get(), colour] { button->label()->setEffect(button->isSelected() ? glow(colour, 0.6f, 4) : nullptr); });
    return tab;
}
