#include "menu/buy_button.h"
#include "assets/skin.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/screens.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include <cmath>

void BuyButton::build()
{
    ClickButton::build();
    // The plate has a line between the word and the balance. The line must not move when the plate is stretched.
    const float divider = m_resources.pick(140.f, 115.f, 70.f), edge = 5;
    for (const auto look : {Look::Up, Look::Down})
        setSkin(look, panel(m_resources, Art::BUTTON_STORE_BACKGROUND, Insets{divider + edge, edge, edge, edge}));

    setLayout({.icon = IconPlace::Free});
    auto& coin = setIcon(Look::Up, picture(m_resources, Art::BUTTON_STORE_ICON));
    coin.setPosition(-std::floor(coin.width() / 2 - PADDING / 2), roundHalfUp((height() - coin.height()) / 2));
    auto& pressed = setIcon(Look::Down, picture(m_resources, Art::BUTTON_STORE_ICON));
    pressed.setSmooth();
    pressed.setScale(DOWN_SKIN_SCALE);
    pressed.setPosition(-std::floor(pressed.width() / 2), std::floor((height() - pressed.height()) / 2));

    const auto& skin = m_resources.skin;
    const float coinEnd = std::floor(coin.x() + coin.width());
    constexpr float AfterCoin = 2, BeforeDivider = 5;
    auto& caption = add<TextBox>(m_resources, Size{divider - coinEnd - AfterCoin - BeforeDivider, height()},
        boldText(m_resources.pick(20.f, 16.f, 12.f), skin.colour("StoreButtonLabel")));
    caption.setX(coinEnd + AfterCoin);
    constexpr Colour AlmostBlack = 0x100000; // letters with at least so much red count as light
    if (caption.label().format().colour > AlmostBlack)
        caption.setEffect(glow(0));
    const auto showSale = [this, &caption](bool isOn) {
        caption.setText(m_resources.texts.get(isOn ? HeaderMessage::BUTTON_STORE_SALE : HeaderMessage::BUTTON_STORE_BUY));
    };
    m_resources.screens.on(Screens::SALE, lifetime(), showSale);
    showSale(false); // after each login, the store asks the server whether there is a sale
    const float inside = m_resources.pick(12.f, 12.f, 8.f); // between the digits and the plate's edge
    m_balance = &add<BalanceText>(m_resources, Size{width() - divider - PADDING / 2 - inside, height()},
        boldText(m_resources.pick(32.f, 28.f, 17.f), skin.colour("StoreButtonBalance"), Align::Right));
    m_balance->setX(divider + PADDING / 2);
}

// While the button is pressed, it grows by the same length above, below and to the right, but not on the side of the coin.
Rectangle BuyButton::skinBox(Look look) const
{
    auto box = ClickButton::skinBox(look);
    if (look == Look::Down) {
        box.x = 0;
        box.width = roundHalfUp(m_size.width + (box.height - m_size.height) / 2);
    }
    return box;
}
