#include "kit/page_frame.h"
#include "assets/asset_store.h"
#include "assets/skin.h"
#include "kit/art_names.h"

PageFrame::PageFrame(const Resources& resources)
    : isFullWidth(resources.skin.isOn("FooterFullWidth", false))
    , topPadding(resources.skin.isOn("FooterAddGamePadding", true) ? 3 : 0)
    , header(resources.assets.texture(Art::HEADER_BACKGROUND)->size.height)
    , footer(resources.pick(0.f, 0.f, 280.f))
    , gameFooter(resources.pick(0.f, 0.f, topPadding + TICKER + FRIENDS + (isFullWidth ? 0 : LEGAL_PADDING) + LEGAL))
    , belowTicker(resources.pick(0.f, 0.f, topPadding + TICKER))
{
}
