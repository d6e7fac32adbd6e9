#include "poker/paytable/bonus_digits.h"
#include "core/text.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/pictures.h"
#include "poker/table_art_names.h"

namespace {
std::string artOf(char character)
{
    if (character == '$')
        return std::string(TableArt::PAYTABLE_BONUS_DOLLAR);
    if (character == ',')
        return std::string(TableArt::PAYTABLE_BONUS_COMMA);
    // The character is a digit, or the letter of a large amount such as "$15K".
    return std::string(TableArt::PAYTABLE_BONUS_NUM_PREFIX) + lowerCase(std::string_view(&character, 1));
}
}

void BonusDigits::setText(const std::string& text)
{
    if (text == m_text)
        return;
    const bool comes = std::exchange(m_text, text).empty();
    removeChildren();
    m_width = 0;
    for (const char character : text) {
        const auto art
            = (m_shape == Shape::Narrow ? std::string(TableArt::PAYTABLE_BONUS_CONDENSED_PREFIX) : "") + artOf(character);
        auto& digit = add(picture(m_look.resources, art));
        digit.setTint(m_look.colours.colour("PaytableBonusText"));
        digit.setPosition(m_width, roundHalfUp(-digit.height() / 2));
        m_width += digit.width();
    }
    for (const auto& digit : children())
        digit->setX(digit->x() - m_width);
    if (comes)
        drop();
}

void BonusDigits::drop()
{
    constexpr float From = 10; // how far above its place a digit begins
    double delay = 0;
    for (const auto& each : children()) {
        auto& digit = *each;
        digit.setVisible(false);
        m_look.resources.stage.motion().tween(digit.lifetime(), {.seconds = 0.4, .delay = delay, .ease = Ease::BackOut},
            digit.y() - From, digit.y(), [&digit](float y) {
                digit.setVisible(true);
                digit.setY(y);
            });
        delay += 0.1;
    }
}
