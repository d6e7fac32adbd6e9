#include "store/mobile_store.h"
#include "controls/scroll_bar.h"
#include "core/log.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_box.h"
#include "kit/text_keys.h"
#include "kit/windows.h"
#include "model/model.h"
#include "sound/audio_manager.h"
#include "store/art_names.h"
#include "store/art_text.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_button.h"
#include "store/store_promo_popup.h"
#include "store/text_keys.h"
#include <cmath>
#include <numbers>

namespace {
const Logger logger{"MobileStore"};
}

std::unique_ptr<MobileStore> MobileStore::make(Resources& resources, const StoreContents& contents)
{
    const auto& theme = contents.catalogue.theme;
    if (!resources.assets.json(theme.controlTheme) || !resources.assets.findTexture(theme.background.value))
        return nullptr;
    return Node::make<MobileStore>(resources, contents);
}

MobileStore::MobileStore(Resources& resources, const StoreContents& contents)
    : m_resources(resources)
    , m_catalogue(contents.catalogue)
    , m_rows{ControlTheme(resources.assets.json(m_catalogue.theme.controlTheme)), contents.prices, {}, [this](const auto& item) {
                 logger.debug("Item selected: {item}", {{"item", item.uuid.value}});
                 m_resources.audio.play(AppSound::BUY_COINS);
                 dispatch(PACKAGE, item);
             }}
{
}

void MobileStore::build()
{
    constexpr float Edge = 10; // of the background, above and below
    auto& background = add<SlicedImage>(
        m_resources.assets.findTexture(m_catalogue.theme.background.value), Insets{.top = Edge, .bottom = Edge});
    m_size = {background.width(), m_resources.stage.stageSize().height};
    background.setHeight(m_size.height);
    const float top = addTopBanner(), bottom = addFooter();
    addList(top, roundHalfUp(std::max(0.f, m_size.height - top - bottom)));
    addRibbon();
    on(REMOVED_FROM_STAGE, lifetime(), [this] { m_promoPopup.close(); });
}

float MobileStore::addTopBanner()
{
    const auto& assets = m_resources.assets;
    const auto& id = m_catalogue.theme.topBanner.value;
    const auto texture = assets.findTexture(StoreArt::inside(id, StoreArt::BACKGROUND));
    if (!texture)
        return 0;
    const auto config = assets.json(StoreArt::inside(id, StoreArt::CONFIG));
    const auto text = ArtText::from(config);
    auto& banner = add<Image>(texture);
    banner.setTouchable(false);
    banner.setPosition(-float(text.insetLeft), -float(text.insetTop));
    const float height = std::clamp(texture->size.height - float(text.insetTop + text.insetBottom), 0.f, m_size.height);
    if (!config)
        return height;

    constexpr float Width = 0.6f; // of the drawer: the rest is for the banner's art and a ribbon
    const float offset = float(text.textXCenterOffset), width = Width * m_size.width - 2 * std::abs(offset);
    const TextValues values{{std::string(Placeholder::PLAYER_LEVEL), grouped(m_resources.model.player.playerLevel())}};
    auto& title = add<TextBox>(
        m_resources, Size{width, height}, m_rows.theme.font({}, Align::Center, config), m_resources.texts.get(text.tag, values));
    title.setX(roundHalfUp((m_size.width - width) / 2 + offset));
    title.label().setEffect(dropShadow(3, DownRight, 0, 0.6f, 3));
    return height;
}

float MobileStore::addFooter()
{
    float height = 0;
    if (const auto texture = m_resources.assets.findTexture(m_catalogue.theme.bottomBanner.value)) {
        auto& footer = add<Image>(texture);
        footer.setTouchable(false);
        height = texture->size.height;
        footer.setY(roundHalfUp(m_size.height - height));
    }
    const auto buttons = addButtons();
    float width = -PADDING;
    for (const auto* button : buttons) {
        width += button->width() + PADDING;
        height = std::max(height, button->height() + PADDING);
    }
    float left = std::floor((m_size.width - width) / 2);
    for (auto* button : buttons) {
        button->setPosition(left, roundHalfUp(m_size.height - (height + button->height()) / 2));
        left += button->width() + PADDING;
    }
    return height;
}

std::vector<Node*> MobileStore::addButtons()
{
    std::vector<Node*> buttons;
    const auto addButton = [&](const WrappedId& art, std::string_view font, std::string_view text, auto action) {
        auto& button = add<StoreButton>(m_resources, art.value, m_rows.theme.font(font, Align::Center), text);
        button.validate();
        button.on(TRIGGERED, lifetime(), action);
        buttons.push_back(&button);
    };
    const auto& theme = m_catalogue.theme;
    if (theme.hasPromoCodeButton)
        addButton(
            theme.promoCodeButtonResource, "promoCodeButtonLabel", StoreMessage::BUTTON_PROMOCODE, [this] { askForCode(); });
    if (theme.hasGiftCardButton)
        addButton(theme.giftCardButtonResource, "giftCardButtonLabel", StoreMessage::BUTTON_GIFTCARD,
            [this] { dispatch(PACKAGE, {.uuid = {std::string(CasinoStoreManager::GIFT_CARD_ID)}}); });
    return buttons;
}

void MobileStore::addList(float top, float height)
{
    m_list = &add<List>(
        Axis::Vertical, ColumnLayout{}, [this] { return Node::make<MobileStoreItem>(m_resources, m_rows); }, Tiles::OnePerItem);
    m_list->setSelection(Selection::None);
    m_list->setY(top);
    m_list->setHeight(height);
    const float edge = std::floor(m_resources.assets.texture(Art::STORE_SCROLLBAR)->size.height / 5);
    m_list->add<ScrollBar>(m_list->scroller(),
        panel(m_resources, Art::STORE_SCROLLBAR, Insets{0, edge, 0, edge}, m_rows.theme.colour("scrollColor")),
        BarShows::WhileScrolling);
    showPackages(m_catalogue.items);
}

void MobileStore::showPackages(const std::vector<StoreItem>& items)
{
    m_rows.items = items;
    m_list->setCount(items.size());
    m_list->validate();
    float width = 0;
    for (std::size_t i = 0; i < items.size(); ++i)
        width = std::max(width, m_list->tile(i)->width());
    m_list->setWidth(width);
}

void MobileStore::addRibbon()
{
    const auto& id = m_catalogue.theme.overlayResource.value;
    const auto texture = id.empty() ? nullptr : m_resources.assets.findTexture(StoreArt::inside(id, StoreArt::OVERLAY));
    if (!texture)
        return;
    const auto config = m_resources.assets.json(StoreArt::inside(id, StoreArt::CONFIG));
    const auto text = ArtText::from(config);
    auto& ribbon = add<Image>(texture);
    ribbon.setTouchable(false);
    ribbon.setPosition(float(text.position.x), float(text.position.y));
    if (!config || text.type == "countdown")
        return;

    const float height = m_resources.pick(56.f, 44.f, 44.f), width = texture->size.width - m_resources.pick(50.f, 40.f, 40.f);
    auto& label = add<TextBox>(m_resources, Size{width, height}, m_rows.theme.font({}, Align::Center, config),
        m_resources.texts.get(text.tag, m_rows.prices));
    label.setPivot({label.width() / 2, label.height() / 2});
    label.setRotation(-std::numbers::pi_v<float> / 4);
    label.setPosition(roundHalfUp(ribbon.x() + height), roundHalfUp(ribbon.y() + height));
}

void MobileStore::askForCode()
{
    m_promoPopup = m_resources.windows.open(Node::make<StorePromoPopup>(m_resources, m_catalogue));
    m_promoPopup->on(StorePromoPopup::CODE, lifetime(), [this](const std::string& code) {
        m_promoPopup.close();
        dispatch(PROMO_CODE, code);
    });
}
