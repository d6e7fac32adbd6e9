#include "menu/menu_sections.h"
#include "core/text.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "menu/art_names.h"
#include "menu/menu_buttons.h"
#include "menu/text_keys.h"
#include "model/model.h"
#include "services/identity.h"
#include <cmath>

namespace {
// Makes the dark background of a section that does not scroll.
std::unique_ptr<Box> shade(const MenuMeasures& sizes, float height)
{
    auto box = Node::make<Box>(sizes.width - sizes.edge, height, 0u, 0.3f);
    box->setX(sizes.edge);
    return box;
}
}

std::unique_ptr<Box> menuLine(const MenuMeasures& sizes, float y)
{
    auto line = Node::make<Box>(sizes.width - sizes.edge, sizes.line, 0x888888u);
    line->setPosition(sizes.edge, y);
    return line;
}

MenuMeasures::MenuMeasures(const Resources& resources)
    : stage(resources.stage.stageSize())
    , line(hairline(resources))
    , width(resources.pick(395.f, 255.f, 255.f))
    , edge(resources.pick(12.f, 8.f, 8.f))
    , fontSize(resources.pick(20.f, 13.f, 13.f))
    , iconMiddle(resources.pick(55.f, 35.f, 35.f))
    , textLeft(resources.pick(105.f, 70.f, 70.f))
    , textWidth(resources.pick(270.f, 170.f, 170.f))
    , entryHeight(resources.pick(std::floor(stage.height / 6), 50 + line, 50 + line))
    , rateHeight(resources.pick(84.f, 88.f, 88.f) - line)
    , accountHeight(resources.pick(
          roundHalfUp(stage.height - 4 * entryHeight - rateHeight - line), 2 * (entryHeight - line), 2 * (entryHeight - line)))
{
}

void AccountSection::build()
{
    const auto& sizes = m_measures;
    constexpr float ButtonHeight = 30;
    const float inset = m_resources.pick(30.f, 15.f, 15.f), fontSize = m_resources.pick(22.f, 13.f, 13.f);
    add(shade(sizes, sizes.accountHeight));
    add(menuLine(sizes, sizes.accountHeight));

    auto& button = add(logOutButton(m_resources, {sizes.width - 2 * inset, ButtonHeight}, fontSize));
    button.setPosition(inset, sizes.accountHeight - PADDING - ButtonHeight);
    button.on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::LOG_OUT); });

    m_icon = &add<Image>(nullptr);
    m_label = &add<TextBox>(
        m_resources, Size{sizes.textWidth, button.y()}, boldText(fontSize, 0xFFFFFF, Align::Left), "", TextBox::Lines::Wrapped);
    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] { showPlayer(); });
    showPlayer();
}

void AccountSection::showPlayer()
{
    const auto& identity = m_resources.identity;
    const auto& texts = m_resources.texts;
    std::string name;
    std::string_view icon = Art::MENU_ICON_GUEST;
    if (m_resources.model.player.accountTypeId == AccountTypeId::FACEBOOK) {
        name = shortName(firstNameOf(identity.social.name), lastNameOf(identity.social.name));
        icon = Art::MENU_ICON_FACEBOOK;
    } else if (!identity.email.empty()) {
        name = shortName(identity.firstName, identity.lastName);
        icon = Art::MENU_ICON_NOLVAR;
    }
    const bool isGuest = icon == Art::MENU_ICON_GUEST;
    m_label->setText(isGuest
            ? texts.get(MenuMessage::LOGGED_IN_GUEST)
            : texts.get(MenuMessage::LOGGED_IN, {{std::string(Placeholder::USER_NAME), upperCase(name, texts.language())}}));

    m_icon->setTexture(m_resources.assets.texture(icon));
    m_icon->setPosition(
        roundHalfUp(m_measures.iconMiddle - m_icon->width() / 2), roundHalfUp((m_label->height() - m_icon->height()) / 2));
    m_label->setX(std::max(m_measures.textLeft, m_icon->x() + m_icon->width() + PADDING));
}

void RateSection::build()
{
    constexpr int Stars = 5;
    const auto& sizes = m_measures;
    Button::build();
    setSkin(Look::Up, shade(sizes, sizes.rateHeight));
    setSkin(Look::Down, Node::make<Box>(sizes.width, sizes.rateHeight, 0xFFD9A0u, 0.12f)); // lit like a pressed entry
    setSize(sizes.width, sizes.rateHeight);
    add(menuLine(sizes, -sizes.line));

    auto& label = add<Label>(m_resources.fonts, boldText(sizes.fontSize), m_resources.texts.get(MenuMessage::RATE_APP));
    label.setWidth(sizes.width);
    label.validate();
    const auto star = m_resources.assets.texture(Art::MENU_ICON_STAR);
    const Size size = star->size;
    const float between = m_resources.pick(6.f, 2.f, 2.f);
    float gap = between;
    // If the room above and below would be smaller than the gap, all three become equal.
    if (label.height() + size.height + gap > sizes.rateHeight - 2 * gap)
        gap = std::max(0.f, std::floor((sizes.rateHeight - label.height() - size.height) / 3));
    label.setY(std::max(0.f, std::floor((sizes.rateHeight - label.height() - size.height - gap) / 2)));
    const float top = std::min(sizes.rateHeight - size.height, std::ceil(label.y() + label.height() + gap));
    const float step = size.width + between;
    for (int i = 0; i < Stars; ++i)
        add<Image>(star).setPosition(roundHalfUp((sizes.width - Stars * step + between) / 2 + float(i) * step), top);

    on(TRIGGERED, lifetime(), [this] { m_resources.screens.dispatch(Screens::RATE_APP); });
}
