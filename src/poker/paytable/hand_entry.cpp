#include "poker/paytable/hand_entry.h"
#include "core/texts.h"
#include "kit/pictures.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "poker/paytable/cell.h"
#include "poker/paytable/payout.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"

namespace {
constexpr float SIDE = 5, GAP = 10; // `SIDE` is left and right of the texts, `GAP` between name and payout
}

HandEntry::HandEntry(const TableLook& look, const Paylines& paylines, const VPPayline& row, Shape shape)
    : m_look(look)
    , m_paylines(paylines)
    , m_row(row)
    , m_shape(shape)
{
    for (const auto& card : row.sampleHand)
        if (card.enabled)
            m_sample.push_back(card.id);
}

void HandEntry::build()
{
    auto& resources = m_look.resources;
    const float height = labelHeight(resources), fontSize = resources.pick(18.f, 18.f, 12.f);
    m_hand = &add<SampleHand>(m_look, Size{m_shape.width, m_shape.cardsHeight});

    m_label = &add<Cell>();
    m_label->setSize(m_shape.width, height);
    const auto addSkin = [&](Look look, Colour tint, float alpha) {
        m_label->setSkin(look, panel(resources, TableArt::PAYTABLE_INTERACTIVE_BG, Insets{6, 6, 6, 6}, tint)).setAlpha(alpha);
    };
    addSkin(Look::Up, 0, 0.5f);
    addSkin(Look::Selected, 0xFFFFFF, 1);
    if (m_shape.alwaysShowsCards) {
        m_label->setTouchable(false);
    } else {
        addSkin(Look::Down, 0xFFFFFF, 0.5f);
        addSkin(Look::SelectedDown, 0xC0C0C0, 1);
        m_label->on(TRIGGERED, lifetime(), [this] { tap(); });
    }

    m_name = &m_label->add<TextBox>(resources, Size{m_shape.width, height}, plainText(fontSize, 0xFFFFFF, Align::Left), name());
    m_name->setX(SIDE);
    std::optional<BonusDigits::Shape> digits; // five columns leave no room for them
    if (m_shape.columns < 5)
        digits = m_shape.columns == 4 ? BonusDigits::Shape::Narrow : BonusDigits::Shape::Wide;
    m_payout = &m_label->add<Payout>(m_look, m_paylines, m_row, boldText(fontSize), digits);
    m_payout->setPosition(m_shape.width - SIDE, roundHalfUp(height / 2));
    setCards(m_sample);
}

std::string HandEntry::name() const
{
    const auto& texts = m_look.resources.texts;
    const auto key = PaylineMessage::handName(m_row.id, m_shape.columns);
    const auto shorter = texts.get(key);
    return shorter == key ? texts.get(PaylineMessage::handName(m_row.id)) : shorter; // a key without a text comes back itself
}

void HandEntry::setBet(std::int64_t bet)
{
    m_payout->setBet(bet);
    m_name->setWidth(m_shape.width - 2 * SIDE - GAP - m_payout->width());
}

void HandEntry::select(const std::vector<int>& cards, PaytableStyle::Highlight kind)
{
    m_label->setSelected(true);
    setCards(cards.empty() ? m_sample : cards);
    // When the highlight is only restored in a new theme or style, the cards stay down until a tap.
    if (!m_shape.alwaysShowsCards && !cards.empty() && kind == PaytableStyle::Highlight::New)
        m_hand->raise(m_cards, SampleHand::Stay::Always);
}

void HandEntry::deselect()
{
    m_label->setSelected(false);
    setCards(m_sample);
}

void HandEntry::setCards(std::vector<int> cards)
{
    m_cards = std::move(cards);
    if (m_shape.alwaysShowsCards)
        m_hand->show(m_cards);
    else
        m_hand->clear();
}

void HandEntry::clearCards()
{
    if (!m_shape.alwaysShowsCards)
        m_hand->clear();
}

void HandEntry::tap()
{
    switch (m_hand->state()) {
    case SampleHand::State::Down:
        return m_hand->raise(m_cards, SampleHand::Stay::Shortly);
    case SampleHand::State::Up:
        return m_hand->lower();
    case SampleHand::State::Lowering:
        return;
    }
}
