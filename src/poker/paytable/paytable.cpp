#include "poker/paytable/paytable.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "poker/paytable/paytable_style.h"
#include "poker/table/game_background.h"
#include "poker/text_keys.h"

Paytable::Paytable(const TableLook& look, const Paylines& paylines, std::int64_t bet, Size size)
    : m_look(look)
    , m_paylines(paylines)
    , m_bet(bet)
    , m_size(size)
{
}

void Paytable::build()
{
    m_place = &add<Node>();
    m_look.resources.skin.on(RESKIN, lifetime(), [this] { restyle(); });
    restyle();
}

void Paytable::restyle()
{
    if (m_style)
        m_style->remove();
    auto style = makeStyle();
    m_style = style ? &m_place->add(std::move(style)) : nullptr;
    if (m_style)
        m_style->highlight(m_handType, m_cards, PaytableStyle::Arrive::AtOnce);
}

void Paytable::highlight(int handType, std::vector<int> cards)
{
    m_handType = handType;
    m_cards = std::move(cards);
    if (m_style)
        m_style->highlight(m_handType, m_cards, PaytableStyle::Arrive::Moving);
}

void Paytable::setBet(std::int64_t bet)
{
    m_bet = bet;
    if (m_style)
        m_style->setBet(bet);
}

InlinePaytable::InlinePaytable(const TableLook& look, const Paylines& paylines, std::int64_t bet)
    : Paytable(look, paylines, bet, {usableWidth(look.resources), look.resources.pick(233.f, 233.f, 198.f)})
{
}

std::unique_ptr<PaytableStyle> InlinePaytable::makeStyle()
{
    return nullptr;
}

void InlinePaytable::setShown(bool shown)
{
    setVisible(shown);
    if (!shown && m_style)
        m_style->clearCards();
}

PaytableScreen::PaytableScreen(const TableLook& look, const Paylines& paylines, std::int64_t bet, float headerHeight)
    : Paytable(look, paylines, bet, look.resources.stage.stageSize())
    , m_headerHeight(headerHeight)
{
}

void PaytableScreen::build()
{
    auto& resources = m_look.resources;
    add<GameBackground>(m_look, m_size);
    Paytable::build();
    auto& button = add(textButton(resources, resources.texts.get(PaylineMessage::RETURN_TO_GAME), 24));
    const PopupStyle style(resources);
    button.setSize(style.buttonWidth, style.buttonHeight);
    button.setPosition(
        roundHalfUp((m_size.width - style.buttonWidth) / 2), roundHalfUp(m_size.height - 2 * PADDING - style.buttonHeight));
    button.on(TRIGGERED, lifetime(), [this] { dispatch(CLOSE); });
}

std::unique_ptr<PaytableStyle> PaytableScreen::makeStyle()
{
    return nullptr;
}
