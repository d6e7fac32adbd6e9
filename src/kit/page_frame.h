#pragma once
#include "core/geometry.h"
#include "core/resources.h"

// What the web form keeps free for its header and footer. On phones and tablets the footer is 0 high everywhere. Stage pixels.
struct PageFrame {
    explicit PageFrame(const Resources& resources);

    static constexpr float COLUMN = 760; // in the middle of the stage: all contents stand in it
    static constexpr float TICKER = 26, FRIENDS = 125, LEGAL = 20, LEGAL_PADDING = 5; // heights in the footer

    bool isFullWidth; // the footer's backgrounds span the stage
    float topPadding; // above the ticker
    float header; // its bar
    float footer; // in the lobby
    float gameFooter; // in a game
    float belowTicker; // the ticker's lower edge in it
};

// The column between header and footer, in which a game lies. Who sees news keeps them in view, too.
Rectangle gameColumn(const Resources& resources);
