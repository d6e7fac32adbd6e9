#pragma once
#include "assets/asset.h"
#include "display/text_format.h"

// The fonts and colours of a downloaded theme. Any of them may be missing or wrong.
class ControlTheme {
public:
    explicit ControlTheme(JsonPtr json) // null: everything is as usual
        : m_json(std::move(json))
    {
    }
    Colour colour(std::string_view name) const;
    // Returns the font of one text, by its name below "font". The "fontProperties" of `config`, which comes from an archive, go
    // first.
    TextFormat font(std::string_view name, Align align, const JsonPtr& config = nullptr) const;

private:
    JsonPtr m_json;
};
std::string priceText(double price); // "$20", "$4.99", "$1,234.50"
