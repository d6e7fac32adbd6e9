#include "poker/footer/deal_collect_button.h"
#include "core/numbers.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/text_formats.h"
#include "poker/footer/footer_style.h"
#include "poker/table_art_names.h"
#include <cmath>

void DealCollectButton::build()
{
    ClickButton::build();
    setPanel(TableArt::BUTTON_DEAL);
    auto& dull = setSkin(Look::Disabled, panel(m_resources, TableArt::BUTTON_DEAL, 5));
    dull.setEffect(recolour(-0.3f, -0.3f));
    if (m_wantedWidth > 0)
        setWidth(m_wantedWidth);
    const float inset = m_resources.pick(10.f, 10.f, 5.f);
    const Size room{width() - 2 * inset, height() - 2 * inset};
    const auto format = boldText(m_resources.pick(46.f, 46.f, 24.f));
    for (auto* line : {&m_text, &m_amount}) {
        *line = &add<TextBox>(m_resources, room, format);
        (*line)->setPosition(inset, inset);
        (*line)->setTouchable(false);
    }
    m_amount->setHeight(roundHalfUp(room.height / 2) + inset); // begins a little above the middle
    m_amount->setY(roundHalfUp(height() - m_amount->height() - inset));
    on(REFRESH_SKIN, lifetime(), [this] { colour(); });
    m_resources.skin.on(RESKIN, lifetime(), [this] { colour(); });
    colour();
}

void DealCollectButton::colour()
{
    constexpr Colour Dull = 0x666666;
    const auto letters = m_look.colours.colour("FooterButtonText");
    for (auto* line : {m_text, m_amount})
        colourLetters(*line, isEnabled() || letters == 0 ? letters : Dull); // black letters stay black: grey is brighter
}

void DealCollectButton::show(std::string text, std::int64_t amount)
{
    const float inset = m_text->x();
    const bool hasAmount = amount > 0;
    if (text != m_text->text())
        m_resources.stage.ignorePresses(*this); // it would draw, collect or bet before the player has seen his cards
    m_text->setText(std::move(text));
    m_text->setHeight(hasAmount ? std::ceil(height() / 2) - 2 * inset : roundHalfUp(height()) - 2 * inset);
    m_text->setVerticalAlign(hasAmount ? VerticalAlign::Bottom : VerticalAlign::Middle);
    m_amount->setText(hasAmount ? moneyText(amount) : "");
}
