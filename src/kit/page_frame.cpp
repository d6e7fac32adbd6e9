#include "kit/page_frame.h"
#include "assets/asset_store.h"
#include "assets/skin.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "model/model.h"
#include <cmath>

PageFrame::PageFrame(const Resources& resources)
    : isFullWidth(resources.skin.isOn("FooterFullWidth", false))
    , topPadding(resources.skin.isOn("FooterAddGamePadding", true) ? 3 : 0)
    , header(resources.assets.texture(Art::HEADER_BACKGROUND)->size.height)
    , footer(resources.pick(0.f, 0.f, 280.f))
    , gameFooter(resources.pick(
          0.f, 0.f, topPadding + TICKER_HEIGHT + FRIENDS_HEIGHT + (isFullWidth ? 0 : LEGAL_PADDING) + LEGAL_HEIGHT))
    , belowTicker(resources.pick(0.f, 0.f, topPadding + TICKER_HEIGHT))
{
}

Rectangle gameColumn(const Resources& resources)
{
    const PageFrame frame(resources);
    const auto stage = resources.stage.stageSize();
    // Only players from the social network have friends and a ticker.
    const bool hasTicker = resources.model.player.accountTypeId == AccountTypeId::FACEBOOK;
    const float footer = frame.gameFooter - (hasTicker ? frame.belowTicker : 0), header = std::floor(frame.header);
    return {(stage.width - PageFrame::COLUMN) / 2, header, PageFrame::COLUMN, stage.height - header - footer};
}
