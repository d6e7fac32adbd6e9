#pragma once
#include "assets/asset.h"
#include "display/text_format.h"

// Fonts and colours of a downloaded theme. Nothing in it is sure to be there, or to be what it should.
class ControlTheme {
public:
    explicit ControlTheme(JsonPtr json) // none: all is as usual
        : m_json(std::move(json))
    {
    }
    Colour colour(std::string_view name) const;
    // Of one text, by its name below "font". What `config`, that of an archive, says in its "fontProperties" goes first.
    TextFormat font(std::string_view name, Align align, const JsonPtr& config = nullptr) const;

private:
    JsonPtr m_json;
};
std::string priceText(double price); // "$20", "$4.99", "$1,234.50"
