#pragma once
#include "assets/asset_store.h"
#include "services/rest/json_fields.h"
#include "store/store_art.h"

// The text that an archive brings for its picture, and where it stands. Its font is for ControlTheme::font.
struct ArtText {
    struct Position {
        double x = 0, y = 0;
        template <class P = Position> static constexpr auto fields() { return std::tuple{field("x", &P::x), field("y", &P::y)}; }
    };
    std::string tag, type; // the text's key; "countdown": there is none to be shown
    Position position; // of the picture
    double insetLeft = 0, insetTop = 0, insetRight = 0, insetBottom = 0; // how much of the picture lies outside
    double textXCenterOffset = 0; // from the middle
    template <class T = ArtText> static constexpr auto fields()
    {
        return std::tuple{field("tag", &T::tag), field("type", &T::type), field("position", &T::position),
            field("insetLeft", &T::insetLeft), field("insetTop", &T::insetTop), field("insetRight", &T::insetRight),
            field("insetBottom", &T::insetBottom), field("textXCenterOffset", &T::textXCenterOffset)};
    }
    static ArtText from(const JsonPtr& config)
    {
        ArtText text;
        if (config)
            readJson(*config, text);
        return text;
    }
};
