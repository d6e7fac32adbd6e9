#include "store/mobile_store.h"
#include "assets/asset_store.h"
#include "display/images.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "store/mobile_store_item.h"
#include <cmath>

void MobileStore::build()
{
    StoreView::build();
    constexpr float Edge = 10; // of the background, above and below
    auto& back = add<SlicedImage>(background(), Insets{.top = Edge, .bottom = Edge});
    m_size = {back.width(), m_resources.stage.stageSize().height};
    back.setHeight(m_size.height);
    const float top = addTopBanner(*this, {m_size.width, 0}).height, bottom = addFooter();
    m_list = &addList<MobileStoreItem>(*this);
    m_list->setY(top);
    m_list->setHeight(roundHalfUp(std::max(0.f, m_size.height - top - bottom)));
    showPackages(m_catalogue.items);
    addRibbon(*this);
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
    const auto buttons = addButtons(*this);
    float width = -PADDING; // there is one gap less than buttons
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
