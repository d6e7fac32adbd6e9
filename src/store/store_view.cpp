#include "store/store_view.h"
#include "controls/scroll_bar.h"
#include "core/log.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_box.h"
#include "kit/text_keys.h"
#include "kit/windows.h"
#include "model/model.h"
#include "store/art_names.h"
#include "store/art_text.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_button.h"
#include "store/store_promo_popup.h"
#include "store/text_keys.h"
#include <cmath>
#include <numbers>

namespace {
const Logger storeLog{"Store"};
}

bool StoreView::hasArt(const Resources& resources, const Catalogue& catalogue)
{
    const auto& theme = catalogue.theme;
    return resources.assets.json(theme.controlTheme) && resources.assets.findTexture(theme.background.value);
}

StoreView::StoreView(Resources& resources, const StoreContents& contents)
    : m_resources(resources)
    , m_catalogue(contents.catalogue)
    , m_rows{ControlTheme(resources.assets.json(m_catalogue.theme.controlTheme)), contents.prices, {}, [this](const auto& item) {
                 storeLog.debug("Item selected: {item}", {{"item", item.uuid.value}});
                 dispatch(PACKAGE, item);
             }}
{
}

void StoreView::build()
{
    on(REMOVED_FROM_STAGE, lifetime(), [this] { m_promoPopup.close(); });
}

TexturePtr StoreView::background() const
{
    return m_resources.assets.findTexture(m_catalogue.theme.background.value);
}

Size StoreView::addTopBanner(Node& parent, Size plain)
{
    const auto& assets = m_resources.assets;
    const auto& id = m_catalogue.theme.topBanner.value;
    const auto texture = assets.findTexture(StoreArt::inside(id, StoreArt::BACKGROUND));
    const auto config = assets.json(StoreArt::inside(id, StoreArt::CONFIG));
    const auto text = ArtText::from(config);
    Size size = plain;
    if (texture) {
        auto& banner = parent.add<Image>(texture);
        banner.setTouchable(false);
        banner.setPosition(-float(text.insetLeft), -float(text.insetTop));
        const auto [width, height] = texture->size;
        size = {std::clamp(width - float(text.insetLeft + text.insetRight), 0.f, width),
            std::clamp(height - float(text.insetTop + text.insetBottom), 0.f, height)};
    }
    if (!config || size.height <= 0)
        return size;

    // The part of the width for the title; the rest is for art and a ribbon. A title beside the middle does not reach beyond the
    // banner.
    const float share = m_resources.pick(0.6f, 0.6f, 0.8f);
    const float offset = float(text.textXCenterOffset), width = std::min(share * size.width, size.width - 2 * std::abs(offset));
    const TextValues values{{std::string(Placeholder::PLAYER_LEVEL), grouped(m_resources.model.player.playerLevel())}};
    auto& title = parent.add<TextBox>(m_resources, Size{width, size.height}, m_rows.theme.font({}, Align::Center, config),
        m_resources.texts.get(text.tag, values));
    title.setX(roundHalfUp((size.width - width) / 2 + offset));
    title.label().setEffect(dropShadow(3, DOWN_RIGHT, 0, 0.6f, 3));
    return size;
}

std::vector<Node*> StoreView::addButtons(Node& parent)
{
    std::vector<Node*> buttons;
    const auto add = [&](const WrappedId& art, std::string_view font, std::string_view text, auto action) {
        auto& button = parent.add<StoreButton>(
            m_resources, art.value, m_rows.theme.font(font, Align::Center), m_resources.texts.get(text, m_rows.prices));
        button.validate();
        button.on(TRIGGERED, lifetime(), action);
        buttons.push_back(&button);
    };
    const auto& theme = m_catalogue.theme;
    if (theme.hasPromoCodeButton)
        add(theme.promoCodeButtonResource, "promoCodeButtonLabel", StoreMessage::BUTTON_PROMOCODE, [this] { askForCode(); });
    if (theme.hasGiftCardButton)
        add(theme.giftCardButtonResource, "giftCardButtonLabel", StoreMessage::BUTTON_GIFTCARD,
            [this] { dispatch(PACKAGE, {.uuid = {std::string(CasinoStoreManager::GIFT_CARD_ID)}}); });
    return buttons;
}

List& StoreView::addList(Node& parent, std::function<std::unique_ptr<ListItem>()> makeRow)
{
    auto& list = parent.add<List>(Axis::Vertical, ColumnLayout{}, std::move(makeRow), Tiles::OnePerItem);
    list.setSelection(Selection::None);
    // The rounded ends of the bar, a fifth of the picture each, are never stretched.
    const float edge = std::floor(m_resources.assets.texture(Art::STORE_SCROLLBAR)->size.height / 5);
    list.add<ScrollBar>(list.scroller(),
        panel(m_resources, Art::STORE_SCROLLBAR, Insets{0, edge, 0, edge}, m_rows.theme.colour("scrollColor")),
        BarShows::WhileScrolling);
    return list;
}

void StoreView::addRibbon(Node& parent)
{
    const auto& id = m_catalogue.theme.overlayResource.value;
    const auto texture = id.empty() ? nullptr : m_resources.assets.findTexture(StoreArt::inside(id, StoreArt::OVERLAY));
    if (!texture)
        return;
    const auto config = m_resources.assets.json(StoreArt::inside(id, StoreArt::CONFIG));
    const auto text = ArtText::from(config);
    auto& ribbon = parent.add<Image>(texture);
    ribbon.setTouchable(false);
    ribbon.setPosition(float(text.position.x), float(text.position.y));
    if (!config || text.type == "countdown") // such a ribbon comes without a text
        return;

    // The room for the text on the slanting ribbon
    const float height = m_resources.pick(56.f, 44.f, 45.f), width = texture->size.width - m_resources.pick(50.f, 40.f, 20.f);
    auto& label = parent.add<TextBox>(m_resources, Size{width, height}, m_rows.theme.font({}, Align::Center, config),
        m_resources.texts.get(text.tag, m_rows.prices));
    label.setTouchable(false);
    label.setPivot({label.width() / 2, label.height() / 2});
    label.setRotation(-std::numbers::pi_v<float> / 4);
    // The middle of the text is as far to the right of the corner, and as far below it, as the text is high.
    label.setPosition(roundHalfUp(ribbon.x() + height), roundHalfUp(ribbon.y() + height));
}

void StoreView::askForCode()
{
    m_promoPopup = m_resources.windows.open(make<StorePromoPopup>(m_resources, m_catalogue));
    m_promoPopup->on(StorePromoPopup::CODE, lifetime(), [this](const std::string& code) {
        m_promoPopup.close();
        dispatch(PROMO_CODE, code);
    });
}
