#include "store/control_theme.h"
#include "assets/colour_text.h"
#include "core/numbers.h"
#include "core/text.h"
#include "services/rest/json_fields.h"
#include <cmath>

namespace {
// Where a font is called "default", it is the one that the theme describes under that name.
constexpr std::string_view DEFAULT = "default";

struct FontDescription {
    int size = 0;
    std::string color, font;
    template <class F = FontDescription> static constexpr auto fields()
    {
        return std::tuple{field("size", &F::size), field("color", &F::color), field("font", &F::font)};
    }
};

FontDescription fontIn(const Json* json, std::string_view name)
{
    FontDescription font;
    if (const auto* found = json ? jsonFields::find(*json, name) : nullptr)
        readJson(*found, font);
    constexpr int Most = 200; // larger letters than any screen has use for
    if (font.size < 0 || font.size > Most)
        font.size = 0;
    return font;
}

// The last value must be set.
template <class Value> Value firstSet(std::initializer_list<Value> values)
{
    return *std::find_if(values.begin(), values.end(), [](const Value& value) { return value != Value(); });
}
}

Colour ControlTheme::colour(std::string_view name) const
{
    std::string text;
    if (const auto* found = m_json ? jsonFields::find(*m_json, name) : nullptr)
        readJson(*found, text);
    return colourFromText(text);
}

TextFormat ControlTheme::font(std::string_view name, Align align, const JsonPtr& config) const
{
    const auto* fonts = m_json ? jsonFields::find(*m_json, "font") : nullptr;
    const auto own = fontIn(config.get(), "fontProperties"), named = fontIn(fonts, name), usual = fontIn(fonts, DEFAULT);
    auto face = firstSet<std::string>({own.font, named.font, usual.font, "regular"});
    if (face == DEFAULT)
        face = usual.font;
    return {.size = float(firstSet({own.size, named.size, usual.size, 20})),
        .colour = colourFromText(firstSet<std::string>({own.color, named.color, usual.color, "FFFFFF"})),
        .align = align,
        .bold = lowerCase(face).find("bold") != std::string::npos};
}

std::string priceText(double price)
{
    constexpr double Most = 1e12; // the server sends the price, and may be wrong
    price = std::clamp(price, 0., Most);
    return moneyText(std::int64_t(roundHalfUp(price * 100)), "$", price == std::floor(price) ? Cents::Cut : Cents::Show);
}
