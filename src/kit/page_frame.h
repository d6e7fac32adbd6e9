#pragma once
#include "core/geometry.h"
#include "core/resources.h"

// What the web form keeps free for its header and footer. On phones and tablets the footer is 0 high everywhere. Stage pixels.
struct PageFrame {
    explicit PageFrame(const Resources& resources);

    static constexpr float COLUMN = 760; // the width of the column in the middle of the stage, in which all contents stand
    static constexpr float TICKER_HEIGHT = 26, FRIENDS_HEIGHT = 125, LEGAL_HEIGHT = 20, LEGAL_PADDING = 5; // in the footer

    bool isFullWidth; // the footer's backgrounds span the stage
    float topPadding; // above the ticker, which is a line with news
    float header; // the height of the header's bar
    float footer; // the footer's height in the lobby
    // The footer's height in a game. It is the same without a ticker and friends, so that a game is as large for every player.
    float gameFooter;
    float belowTicker; // where the ticker ends, from the top of the footer
};

// The part of the column in which a game lies, between header and footer. A ticker belongs to it, since the player can use its
// buttons also while the game fills the screen.
Rectangle gameColumn(const Resources& resources);
