#include "store/store_row.h"
#include "core/texts.h"
#include "display/images.h"
#include "display/label.h"
#include "kit/measures.h"
#include "kit/text_box.h"
#include "store/art_text.h"
#include <cmath>

void StoreRow::show(const StoreItem& item)
{
    m_item = item;
    removeChildren();
    addPictures();
    arrange();
}

void StoreRow::addPictures()
{
    const auto background = m_resources.assets.findTexture(m_item.backgroundResource.value);
    m_hasBackground = bool(background);
    if (background) {
        resize(background->size);
        add<Image>(background);
    } else { // this plate is dark, since the text colours of themes are made for dark pictures
        constexpr float Gap = PADDING / 2; // beside the plate and below it
        resize(m_resources.pick(Size{690, 104}, Size{828, 125}, Size{693, 50}));
        add<Box>(m_size.width - 2 * Gap, m_size.height - Gap, 0x3F3027u).setX(Gap);
    }
    const auto picture = m_resources.assets.findTexture(m_item.packageImage.value);
    m_pictureWidth = picture ? picture->size.width : 0;
    if (picture)
        add<Image>(picture).setY(roundHalfUp(m_size.height - picture->size.height));
}

TextFormat StoreRow::font(std::string_view name, Align align, const JsonPtr& config) const
{
    return m_rows.theme.font(m_fontPrefix + std::string(name), align, config);
}

Node* StoreRow::addCallout()
{
    const auto& assets = m_resources.assets;
    const auto& callout = m_item.calloutBanner.value;
    const auto texture = callout.empty() ? nullptr : assets.findTexture(StoreArt::inside(callout, StoreArt::BACKGROUND));
    const auto config = assets.json(StoreArt::inside(callout, StoreArt::CONFIG));
    if (!texture || !config)
        return nullptr;
    const auto [width, height] = texture->size;
    auto& banner = add<Node>();
    banner.setY(roundHalfUp((m_size.height - height) / 2));
    banner.add<Image>(texture);
    const float inset = roundHalfUp(width / 6); // the ends of the banner may be pointed
    banner
        .add<TextBox>(m_resources, Size{width - 2 * inset, height}, font("Callout", Align::Center, config),
            m_resources.texts.get(ArtText::from(config).tag, m_rows.prices))
        .setX(inset);
    return &banner;
}

float StoreRow::addPrice(float right, float room)
{
    auto& currency = addLabel(*this, "CurrencyCode", m_item.currencyCode, room / 2);
    currency.setX(roundHalfUp(right - currency.width()));
    auto& price = addLabel(
        *this, m_item.priceSale ? "PriceNew" : "PriceDefault", priceText(m_item.price), room - currency.width() - PADDING);
    price.setPosition(roundHalfUp(currency.x() - PADDING - price.width()), roundHalfUp((m_size.height - price.height()) / 2));
    float left = price.x();
    if (m_item.priceSale) {
        auto& usual = addLabel(*this, "PriceStrikeout", priceText(m_item.basePrice) + " " + m_item.currencyCode, room);
        const float gap = std::ceil((m_size.height - usual.height() - price.height()) / 3);
        usual.setPosition(roundHalfUp(right - usual.width()), gap);
        price.setY(roundHalfUp(m_size.height - gap - price.height()));
        strike(usual);
        left = std::min(left, usual.x());
    }
    const auto baseline = [](Label& label) { return label.baseline() * label.scaleY(); };
    currency.setY(roundHalfUp(price.y() + baseline(price) - baseline(currency)));
    return left;
}

Label& StoreRow::addLabel(Node& parent, std::string_view name, std::string text, float room)
{
    auto& label = parent.add<Label>(m_resources.fonts, font(name), std::move(text));
    label.validate();
    if (label.width() > room)
        label.setScale(room / label.width());
    return label;
}

void StoreRow::strike(const Label& label)
{
    constexpr float Line = 2;
    label.parent()
        ->add<Box>(roundHalfUp(label.width() + 2 * m_overhang), Line, label.format().colour)
        .setPosition(label.x() - m_overhang, roundHalfUp(label.y() + (label.height() - Line) / 2));
}
