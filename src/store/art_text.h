#pragma once
#include "assets/asset_store.h"
#include "services/rest/json_fields.h"
#include "store/store_art.h"

// The text that an archive brings for its picture, and its place there. ControlTheme::font() reads its font.
struct ArtText {
    struct Position {
        double x = 0, y = 0;
        template <class P = Position> static constexpr auto fields() { return std::tuple{field("x", &P::x), field("y", &P::y)}; }
    };
    std::string tag, type; // `tag` is the key of the text; with the type "countdown", no text is shown
    Position position; // of the picture
    // How much of the picture lies outside the screen or window.
    double insetLeft = 0, insetTop = 0, insetRight = 0, insetBottom = 0;
    double textXCenterOffset = 0; // how far the text stands from the middle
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
