#include "store/mobile_store_item.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "display/filters.h"
#include "display/images.h"
#include "display/label.h"
#include "kit/measures.h"
#include "sound/audio_manager.h"
#include "sound/sounds.h"
#include <cmath>

namespace {
// Where the callout and the price begin, as parts of the width of the row.
constexpr float MIDDLE = 0.5f, PRICE = 0.73f;
}

void MobileStoreItem::arrange()
{
    if (!hasBackground())
        addPricePlate();
    auto* callout = addCallout();
    if (callout)
        callout->setX(roundHalfUp(m_size.width * MIDDLE));
    // The credits stand between the picture and what comes next, with two gaps on each side.
    addCredits(std::floor(m_size.width * (callout ? MIDDLE : PRICE)) - 4 * PADDING - pictureWidth());
    const float right = m_size.width - 3 * PADDING;
    addPrice(right, right - std::ceil(m_size.width * PRICE));
}

void MobileStoreItem::setPressed(bool pressed)
{
    setEffect(pressed ? recolour(0.08f, 0) : nullptr);
}

bool MobileStoreItem::tapped()
{
    m_resources.audio.play(AppSound::BUY_COINS);
    choose();
    return false;
}

// Background pictures have a light plate for the price. This adds one to the dark plate that replaces a missing picture.
void MobileStoreItem::addPricePlate()
{
    constexpr float Gap = PADDING / 2; // between the edges of the two plates, and below the dark one
    const float price = std::floor(m_size.width * PRICE) - PADDING;
    add<Box>(m_size.width - price - 2 * PADDING, m_size.height - 3 * Gap, 0xE0A058u).setPosition(price, Gap);
}

void MobileStoreItem::addCredits(float room)
{
    const float left = pictureWidth() + 2 * PADDING;
    const auto& sold = item();
    auto& name = addLabel(*this, "Name", m_resources.texts.get(sold.packageName, m_rows.prices), room);
    auto& usual = addLabel(*this, sold.countSale ? "CountStrikeout" : "CountDefault", moneyText(sold.baseCount), room);
    name.setX(left);
    usual.setX(left);
    if (!sold.countSale) {
        const float gap = std::ceil((m_size.height - name.height() - usual.height()) / 3);
        name.setY(gap);
        usual.setY(roundHalfUp(m_size.height - gap - usual.height()));
        return;
    }
    auto& fill = add<Box>(0.f, 0.f, m_rows.theme.colour("backgroundFillColor"));
    auto& now = addLabel(*this, "CountNew", moneyText(sold.count), room);
    // There is little room for three lines. The first one stands nearer to the edge, since most of its letters are lower than
    // its label.
    name.setY(roundHalfUp(0.07f * m_size.height));
    now.setPosition(left, std::floor(0.9f * m_size.height - now.height()));
    usual.setY(roundHalfUp((name.y() + name.height() + now.y() - usual.height()) / 2));
    strike(usual);
    fill.setPosition(left - m_overhang, now.y());
    fill.setSize(now.width() + 2 * m_overhang, now.height());
}
