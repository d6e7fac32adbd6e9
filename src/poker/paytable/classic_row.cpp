#include "poker/paytable/classic_row.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/label.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "poker/paytable/payout.h"
#include "poker/table_art_names.h"
#include "poker/text_keys.h"

namespace {
constexpr float INSET = 4, TEXT_INSET = INSET + 3; // `INSET` is that of the cells, `TEXT_INSET` that of their texts

float fontSize(const Resources& resources)
{
    return resources.pick(20.f, 13.f, 10.f);
}
}

void ClassicRow::build()
{
    const auto& resources = m_look.resources;
    const float column = BetColumns::columnWidth(resources), names = m_size.width - BetColumns::COUNT * column;
    m_highlight = &add<Node>();
    m_highlight->setVisible(false);
    const auto addCell = [&](float x, float width) {
        auto& cell = m_highlight->add(panel(resources, TableArt::PAYTABLE_CLASSIC_ROW_HIGHLIGHT, 5));
        cell.setPosition(x + INSET, 0);
        cell.setSize(width - 2 * INSET, m_size.height);
    };
    addCell(0, names);
    addName(names - 2 * TEXT_INSET);
    float x = names;
    for (auto*& payout : m_payouts) {
        addCell(x, column);
        x += column;
        payout = &add<Payout>(
            m_look, m_paylines, m_row, boldText(fontSize(resources), m_look.colours.colour("PaytableClassicText"), Align::Right));
        payout->setPosition(x - TEXT_INSET, roundHalfUp(m_size.height / 2));
    }
}

// Dots lead from the name to the amounts. In all rows, the dots end at the same place.
void ClassicRow::addName(float width)
{
    const auto& resources = m_look.resources;
    const auto& texts = resources.texts;
    const auto format = plainText(fontSize(resources), m_look.colours.colour("PaytableClassicText"), Align::Left);
    const auto name = replaceAll(texts.get(PaylineMessage::handName(m_row.id)), "\n", " ");
    const auto write = [&](std::string text) -> Label& {
        auto& label = add<Label>(resources.fonts, format, std::move(text));
        label.validate();
        label.setPosition(TEXT_INSET, roundHalfUp((m_size.height - label.height()) / 2));
        return label;
    };
    const float room = width - write(upperCase(name, texts.language()) + " ").width();
    constexpr int Many = 100; // so many dots tell exactly how wide one is
    auto& leader = write(std::string(Many, '.'));
    leader.setText(std::string(std::size_t(std::max(room / (leader.width() / Many), 0.f)), '.'));
    leader.validate();
    leader.setX(TEXT_INSET + width - leader.width());
}

void ClassicRow::setBets(const std::array<std::int64_t, BetColumns::COUNT>& bets)
{
    for (std::size_t i = 0; i < bets.size(); ++i)
        m_payouts[i]->setBet(bets[i]);
}
