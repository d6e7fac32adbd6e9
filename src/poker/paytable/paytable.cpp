#include "poker/paytable/paytable.h"
#include "core/app_events.h"
#include "core/texts.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "model/model.h"
#include "poker/game_background.h"
#include "poker/paytable/classic_paytable.h"
#include "poker/text_keys.h"

Paytable::Paytable(const TableLook& look, const Paylines& paylines, std::int64_t bet, Size size, Space space)
    : m_look(look)
    , m_size(size)
    , m_paylines(paylines)
    , m_space(space)
    , m_bet(bet)
{
}

void Paytable::build()
{
    m_place = &add<Node>();
    m_look.resources.skin.on(RESKIN, lifetime(), [this] { restyle(); });
    // Another bet may be the highest now, for which some hands pay more.
    m_look.resources.model.player.on(AppEvent::PLAYER_CHANGE_BETS, lifetime(), [this] { m_style->setBet(m_bet); });
    m_look.resources.model.player.on(AppEvent::PLAYER_RECONNECT, lifetime(), [this] {
        if (m_choice != choice()) // on another device
            restyle();
    });
    restyle();
}

std::unique_ptr<PaytableStyle> Paytable::makeStyle() const
{
    if (m_choice == PaytableChoice::CLASSIC)
        return make<ClassicPaytable>(m_look, m_paylines, m_space.classic);
    return make<HandGrid>(m_look, m_paylines, m_space.grid, m_space.showCards);
}

void Paytable::restyle()
{
    if (m_style)
        m_style->remove();
    m_choice = choice();
    m_style = &m_place->add(makeStyle());
    const float inTheMiddle = roundHalfUp((m_space.bottom - m_space.top - m_style->height()) / 2);
    m_style->setY(m_space.top + inTheMiddle + m_style->distanceBelowMiddle());
    m_style->setBet(m_bet);
    m_style->highlight(m_handType, m_cards, PaytableStyle::Highlight::Restored);
}

void Paytable::highlight(int handType, std::vector<int> cards)
{
    m_handType = handType;
    m_cards = std::move(cards);
    m_style->highlight(m_handType, m_cards, PaytableStyle::Highlight::New);
}

void Paytable::setBet(std::int64_t bet)
{
    if (std::exchange(m_bet, bet) == bet)
        return; // a login repeats the bet, perhaps in the middle of a hand, whose highlight must stay
    highlight(-1);
    m_style->setBet(bet);
}

namespace {
float inlineHeight(const Resources& resources) // a phone has a PaytableScreen instead
{
    return resources.pick(233.f, 233.f, 198.f);
}
float buttonTop(const Resources& resources) // the button of a phone's paytable
{
    return resources.stage.stageSize().height - 2 * PADDING - PopupStyle(resources).buttonHeight;
}
}

InlinePaytable::InlinePaytable(const TableLook& look, const Paylines& paylines, std::int64_t bet)
    : Paytable(look, paylines, bet, {usableWidth(look.resources), inlineHeight(look.resources)},
        {.top = 0,
            .bottom = inlineHeight(look.resources),
            .classic = look.resources.pick(233.f, 216.f, 190.f), // its frame keeps away from the logo and the cards
            .grid = look.resources.pick(166.f, 166.f, 140.f),
            .showCards = HandGrid::ShowCards::OnTap})
{
}

void InlinePaytable::setShown(bool shown)
{
    setVisible(shown);
    if (!shown)
        m_style->clearCards();
}

PaytableScreen::PaytableScreen(const TableLook& look, const Paylines& paylines, std::int64_t bet, float headerHeight)
    : Paytable(look, paylines, bet, look.resources.stage.stageSize(),
        {.top = headerHeight,
            .bottom = buttonTop(look.resources),
            // The grid may reach up behind the header, which covers only a gap there. The classic style never grows so high.
            .classic = buttonTop(look.resources) - 2 * PADDING,
            .grid = buttonTop(look.resources) - 2 * PADDING,
            .showCards = HandGrid::ShowCards::Always})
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
    button.setPosition(roundHalfUp((m_size.width - style.buttonWidth) / 2), buttonTop(resources));
    button.on(TRIGGERED, lifetime(), [this] { dispatch(CLOSE); });
}
