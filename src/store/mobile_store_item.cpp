#include "store/mobile_store_item.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/images.h"
#include "display/label.h"
#include "kit/measures.h"
#include "kit/text_box.h"
#include "store/art_text.h"
#include <cmath>

namespace {
constexpr float ACCENT = 4; // by which a line or a box is longer than its text, at both ends
constexpr float STRIKE = 2; // a line's height

// Of the row's width: where the callout begins, and what is to be paid.
constexpr float MIDDLE = 0.5f, PRICE = 0.73f;

float baseline(Label& label)
{
    return label.baseline() * label.scaleY();
}
}

void MobileStoreItem::show(std::size_t index)
{
    m_item = m_rows.items[index];
    removeChildren();
    addPictures();
    addCallout();
    addCredits();
    addPrice();
}

void MobileStoreItem::setPressed(bool pressed)
{
    setEffect(pressed ? recolour(0.08f, 0) : nullptr);
}

bool MobileStoreItem::tapped()
{
    m_rows.choose(StoreItem(m_item)); // a copy: it may bring others to this row
    return false;
}

void MobileStoreItem::addPictures()
{
    if (const auto background = m_resources.assets.findTexture(m_item.backgroundResource.value)) {
        resize(background->size);
        add<Image>(background);
    } else {
        resize(m_resources.pick(Size{690, 104}, Size{828, 125}, Size{693, 54}));
        addPlainBackground();
    }
    m_textLeft = 2 * PADDING;
    if (const auto texture = m_resources.assets.findTexture(m_item.packageImage.value)) {
        add<Image>(texture).setY(roundHalfUp(m_size.height - texture->size.height));
        m_textLeft += texture->size.width;
    }
}

// Dark, with a light place for the price: the theme has chosen the colours of its texts for such pictures.
void MobileStoreItem::addPlainBackground()
{
    const float line = PADDING / 2, price = std::floor(m_size.width * PRICE) - PADDING;
    add<Box>(m_size.width - 2 * line, m_size.height - line, 0x3F3027u).setX(line);
    add<Box>(m_size.width - price - 2 * PADDING, m_size.height - 3 * line, 0xE0A058u).setPosition(price, line);
}

void MobileStoreItem::addCallout()
{
    const auto& [texts, assets, callout] = std::tie(m_resources.texts, m_resources.assets, m_item.calloutBanner.value);
    const auto texture = callout.empty() ? nullptr : assets.findTexture(StoreArt::inside(callout, StoreArt::BACKGROUND));
    const auto config = assets.json(StoreArt::inside(callout, StoreArt::CONFIG));
    m_hasCallout = texture && config;
    if (!m_hasCallout)
        return;
    const auto [width, height] = texture->size;
    auto& banner = add<Node>();
    banner.setPosition(roundHalfUp(m_size.width * MIDDLE), roundHalfUp((m_size.height - height) / 2));
    banner.add<Image>(texture);
    const float inset = roundHalfUp(width / 6); // for its ends, which may be pointed
    banner
        .add<TextBox>(m_resources, Size{width - 2 * inset, height}, m_rows.theme.font("packageCallout", Align::Center, config),
            texts.get(ArtText::from(config).tag, m_rows.prices))
        .setX(inset);
}

Label& MobileStoreItem::addLabel(std::string_view font, std::string text, float room)
{
    auto& label = add<Label>(m_resources.fonts, m_rows.theme.font(font, Align::Left), std::move(text));
    label.validate();
    if (label.width() > room)
        label.setScale(room / label.width());
    return label;
}

void MobileStoreItem::strike(const Label& label)
{
    add<Box>(roundHalfUp(label.width() + 2 * ACCENT), STRIKE, label.format().colour)
        .setPosition(label.x() - ACCENT, roundHalfUp(label.y() + (label.height() - STRIKE) / 2));
}

void MobileStoreItem::addCredits()
{
    const float room = std::floor(m_size.width * (m_hasCallout ? MIDDLE : PRICE)) - 2 * PADDING - m_textLeft;
    auto& name = addLabel("packageName", m_resources.texts.get(m_item.packageName, m_rows.prices), room);
    auto& usual = addLabel(m_item.countSale ? "packageCountStrikeout" : "packageCountDefault", moneyText(m_item.baseCount), room);
    name.setX(m_textLeft);
    usual.setX(m_textLeft);
    if (!m_item.countSale) {
        const float gap = std::ceil((m_size.height - name.height() - usual.height()) / 3);
        name.setY(gap);
        usual.setY(roundHalfUp(m_size.height - gap - usual.height()));
        return;
    }
    auto& fill = add<Box>(0.f, 0.f, m_rows.theme.colour("backgroundFillColor"));
    auto& now = addLabel("packageCountNew", moneyText(m_item.count), room);
    // Three lines leave little room. The first one needs less, since little of it is as high as its label.
    name.setY(roundHalfUp(0.07f * m_size.height));
    now.setPosition(m_textLeft, std::floor(0.9f * m_size.height - now.height()));
    usual.setY(roundHalfUp((name.y() + name.height() + now.y() - usual.height()) / 2));
    strike(usual);
    fill.setPosition(m_textLeft - ACCENT, now.y());
    fill.setSize(now.width() + 2 * ACCENT, now.height());
}

void MobileStoreItem::addPrice()
{
    const float right = m_size.width - 3 * PADDING, room = right - std::ceil(m_size.width * PRICE);
    auto& currency = addLabel("packageCurrencyCode", m_item.currencyCode, room / 2);
    currency.setX(roundHalfUp(right - currency.width()));
    auto& price = addLabel(
        m_item.priceSale ? "packagePriceNew" : "packagePriceDefault", priceText(m_item.price), room - currency.width() - PADDING);
    price.setPosition(roundHalfUp(currency.x() - PADDING - price.width()), roundHalfUp((m_size.height - price.height()) / 2));
    if (m_item.priceSale) {
        auto& usual = addLabel("packagePriceStrikeout", priceText(m_item.basePrice) + " " + m_item.currencyCode, room);
        const float gap = std::ceil((m_size.height - usual.height() - price.height()) / 3);
        usual.setPosition(roundHalfUp(right - usual.width()), gap);
        price.setY(roundHalfUp(m_size.height - gap - price.height()));
        strike(usual);
    }
    currency.setY(roundHalfUp(price.y() + baseline(price) - baseline(currency)));
}
