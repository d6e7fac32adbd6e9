#include "store/web_store_item.h"
#include "core/numbers.h"
#include "display/fit_box.h"
#include "display/images.h"
#include "display/label.h"
#include "kit/measures.h"
#include "store/store_button.h"
#include "store/text_keys.h"

void WebStoreItem::arrange()
{
    auto& buy
        = add<StoreButton>(m_resources, item().buyButtonResource.value, m_rows.theme.font("packageBuyButtonLabel", Align::Center),
            m_resources.texts.get(StoreMessage::BUTTON_BUY, m_rows.prices));
    buy.validate();
    buy.setPosition(roundHalfUp(m_size.width - PADDING - buy.width()), roundHalfUp((m_size.height - buy.height()) / 2));
    buy.on(TRIGGERED, lifetime(), [this] { choose(); });

    const float middle = roundHalfUp(m_size.width / 2), priceRight = buy.x() - PADDING;
    float right = addPrice(priceRight, priceRight - middle) - PADDING;
    if (auto* callout = addCallout()) {
        const float last = right - callout->width();
        callout->setX(item().countSale ? last : std::min(middle, last)); // the two amounts of a sale need more room beside it
        right = callout->x() - PADDING;
    }
    const float left = pictureWidth() + PADDING;
    auto& box = add<FitBox>(std::max(0.f, right - left), m_size.height, Align::Left);
    box.setX(left);
    addCredits(box.fit<Node>());
}

// In a sale, the amount that the player gets now comes first.
void WebStoreItem::addCredits(Node& credits)
{
    constexpr float Any = std::numeric_limits<float>::infinity();
    const auto& sold = item();
    if (!sold.countSale) {
        addLabel(credits, "CountDefault", moneyText(sold.baseCount), Any);
        return;
    }
    auto& fill = credits.add<Box>(0.f, 0.f, m_rows.theme.colour("backgroundFillColor"));
    auto& now = addLabel(credits, "CountNew", moneyText(sold.count), Any);
    auto& usual = addLabel(credits, "CountStrikeout", moneyText(sold.baseCount), Any);
    const float height = std::max(now.height(), usual.height());
    now.setPosition(m_overhang, m_overhang + roundHalfUp((height - now.height()) / 2));
    fill.setSize(now.width() + 2 * m_overhang, now.height() + 2 * m_overhang);
    usual.setPosition(fill.width() + PADDING, m_overhang + roundHalfUp((height - usual.height()) / 2));
    strike(usual);
}
