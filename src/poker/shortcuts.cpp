#include "poker/shortcuts.h"
#include "kit/measures.h"
#include "kit/option_list.h"
#include "kit/pictures.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "poker/art_names.h"
#include "poker/text_keys.h"
#include <cmath>
#include <numbers>

namespace {
constexpr float ROW_HEADING = 16; // the size of its font

struct KeySize {
    float font, scale, gap;
};
constexpr KeySize SMALL{13, 1, 2}, LARGE{16, 1.3f, 4};

enum class Turned { Left, Right };

// The pictures of some keys, all in one line.
class KeyLine final : public Node {
public:
    KeyLine(Resources& resources, const KeySize& size)
        : m_resources(resources)
        , m_size(size)
    {
    }
    // Adds a key that is as wide as `keys` small ones with the gaps between them.
    Node& addKey(int keys = 1)
    {
        auto& key = add(panel(m_resources, Art::GAMERULES_KEYBOARD_BACKGROUND, 5));
        const float side = roundHalfUp(key.width() * m_size.scale);
        key.setSize(float(keys) * (side + m_size.gap) - m_size.gap, roundHalfUp(key.height() * m_size.scale));
        key.setX(std::exchange(m_end, m_end + key.width() + m_size.gap));
        return key;
    }
    void addKey(std::string text, int keys)
    {
        const auto& key = addKey(keys);
        const float edge = PADDING / 2;
        add<TextBox>(m_resources, Size{key.width() - 2 * edge, key.height()}, boldText(m_size.font, 0u), std::move(text))
            .setX(key.x() + edge);
    }
    void addArrow(Turned turned)
    {
        const auto& key = addKey();
        auto& arrow = add(picture(m_resources, Art::GAMERULES_KEYBOARD_ARROW));
        arrow.setPivot({arrow.width() / 2, arrow.height() / 2});
        arrow.setScale(m_size.scale);
        arrow.setRotation(std::numbers::pi_v<float> / (turned == Turned::Left ? -2 : 2)); // the picture points up
        arrow.setPosition(key.x() + key.width() / 2, key.height() / 2);
    }
    float width() const override { return m_end - m_size.gap; }

private:
    Resources& m_resources;
    KeySize m_size;
    float m_end = 0;
};

struct Shortcut {
    std::unique_ptr<KeyLine> keys;
    std::string text;
};

std::array<Shortcut, 4> allShortcuts(Resources& resources, const KeySize& size)
{
    using namespace KeyboardShortcutMessage;
    const auto text = [&resources](std::string_view key) { return resources.texts.get(key); };
    const auto line = [&] { return Node::make<KeyLine>(resources, size); };
    std::array<Shortcut, 4> all{Shortcut{line(), text(LABEL_DEALDRAW)}, {line(), text(LABEL_CHANGEBET)},
        {line(), text(LABEL_HOLDCARDS)}, {line(), text(LABEL_DOUBLEORNOTHING)}};
    all[0].keys->addKey(text(KEY_SPACEBAR), 5);
    for (const auto turned : {Turned::Left, Turned::Right})
        all[1].keys->addArrow(turned);
    for (const auto* digit : {"1", "2", "3", "4", "5"})
        all[2].keys->addKey(digit, 1);
    all[3].keys->addKey(text(KEY_ENTER), 4);
    return all;
}
}

void Shortcuts::measure()
{
    removeChildren();
    const float top = roundHalfUp(addHeading()) + 2 * PADDING;
    if (m_shape == Shape::Row)
        addRow(top);
    else
        addSquare(top);
}

float Shortcuts::addHeading()
{
    const bool isRow = m_shape == Shape::Row;
    const auto colour = m_resources.skin.colour("LoadingScreenHighlight");
    auto& heading = add<Label>(m_resources.fonts, plainText(isRow ? ROW_HEADING : OptionList::subtitleSize(m_resources), colour),
        m_resources.texts.get(KeyboardShortcutMessage::TITLE));
    heading.validate();
    if (!isRow)
        return heading.height();
    heading.setX(roundHalfUp((m_size.width - heading.width()) / 2));
    // The lines reach as far beyond the keys as they end before the heading.
    const float length = heading.x(), over = 2 * PADDING;
    for (const float x : {-over, m_size.width + over - length})
        add<Box>(length, 1.f, colour).setPosition(x, roundHalfUp((heading.height() - 1) / 2));
    return heading.height();
}

// The keys fill the row from its left end to its right end.
void Shortcuts::addRow(float top)
{
    constexpr float FontSize = 12, TwoLines = 2 * 1.2f * FontSize;
    auto all = allShortcuts(m_resources, SMALL);
    float taken = 0;
    for (const auto& [keys, text] : all)
        taken += keys->width();
    const float space = (m_size.width - taken) / float(all.size() - 1);
    float x = 0;
    for (auto& [made, text] : all) {
        auto& keys = add(std::move(made));
        keys.setPosition(roundHalfUp(x), top);
        auto& caption = add<TextBox>(m_resources, Size{std::trunc(keys.width() + space), std::ceil(TwoLines)},
            plainText(FontSize), std::move(text), TextBox::Lines::Wrapped);
        caption.setVerticalAlign(VerticalAlign::Top);
        caption.setPosition(keys.x() - std::trunc(space / 2), top + keys.height() + 6);
        m_size.height = caption.y() + caption.height();
        x += keys.width() + space;
    }
}

void Shortcuts::addSquare(float top)
{
    auto all = allShortcuts(m_resources, LARGE);
    const float fontSize = OptionList::subtitleSize(m_resources);
    for (std::size_t i = 0; i < all.size(); ++i) {
        auto& keys = add(std::move(all[i].keys));
        keys.setPosition(i < 2 ? 0 : roundHalfUp(m_size.width / 2), top + float(i % 2) * (keys.height() + 3.5f * PADDING));
        auto& caption = add<Label>(m_resources.fonts, plainText(fontSize, 0xFFFFFF, Align::Left), std::move(all[i].text));
        caption.validate();
        caption.setPosition(keys.x(), keys.y() + keys.height() + 6);
        m_size.height = caption.y() + caption.height();
    }
}
