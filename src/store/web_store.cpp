#include "store/web_store.h"
#include "assets/asset_store.h"
#include "display/stage.h"
#include "kit/buttons.h"
#include "kit/popup.h"
#include "kit/popup_style.h"
#include "store/store_art.h"
#include "store/web_store_item.h"
#include <cmath>

namespace {
constexpr Size BANNER{700, 50}; // the room for a banner that is missing
constexpr float INSIDE = 500; // height of the banner and all packages
constexpr float BORDER = 3, CLOSE_INSET = 4; // the frame in the picture; from the cross to the edges of the window
}

void WebStore::build()
{
    StoreView::build();
    add(popupShade(m_resources));
    const auto picture = background();
    m_size = {picture->size.width - StoreArt::WINDOW_SHADOW.width, picture->size.height - StoreArt::WINDOW_SHADOW.height};
    m_window = &add<Node>();
    m_window->add<Image>(picture);
    addPackages();
    addFooter();

    auto& close = m_window->add(closeButton(m_resources));
    close.setPosition(std::ceil(m_size.width - close.width() - CLOSE_INSET), CLOSE_INSET);
    close.on(TRIGGERED, lifetime(), [this] { dispatch(CLOSE); });
    on(BACK, lifetime(), [this] { dispatch(CLOSE); });
    addRibbon(*m_window);

    const auto centre = [this] {
        m_window->setPosition(
            roundHalfUp((m_resources.stage.stageSize().width - m_size.width) / 2), middleTop(m_resources, m_size.height));
    };
    centre();
    m_resources.stage.on(RESIZE, lifetime(), centre);
}

void WebStore::addPackages()
{
    auto& inside = m_window->add<Node>();
    const auto banner = addTopBanner(inside, BANNER);
    m_place = {roundHalfUp((m_size.width - banner.width) / 2), roundHalfUp((m_size.height - INSIDE) / 2), banner.width, INSIDE};
    inside.setPosition(m_place.x, m_place.y);
    m_packages = &inside.add<Node>();
    m_bannerHeight = banner.height;
    m_first = &m_packages->add<WebStoreItem>(m_resources, m_rows, "leadingPackage");
    m_others = &addList<WebStoreItem>(*m_packages);
    m_others->setWidth(banner.width);
    showPackages(m_catalogue.items);
}

void WebStore::showPackages(const std::vector<StoreItem>& items)
{
    const bool isEmpty = items.empty();
    m_first->setVisible(!isEmpty);
    if (!isEmpty)
        m_first->show(items.front());
    m_rows.items.assign(items.begin() + (isEmpty ? 0 : 1), items.end());
    m_others->setCount(m_rows.items.size());

    const float first = isEmpty ? 0 : m_first->height(), room = roundHalfUp(std::max(0.f, INSIDE - m_bannerHeight - first));
    m_others->setY(first);
    m_others->setHeight(room);
    m_others->validate();
    const float height = std::min(room, std::ceil(m_others->scroller().contentLength()));
    m_others->setHeight(height);
    m_packages->setY(m_bannerHeight + std::floor((room - height) / 2)); // a few packages stand in the middle
}

// Adds up to two buttons below each other, and a picture beside them.
void WebStore::addFooter()
{
    const float left = m_place.x, top = m_place.bottom(), bottom = m_size.height - BORDER;
    if (const auto texture = m_resources.assets.findTexture(m_catalogue.theme.bottomBanner.value)) {
        auto& picture = m_window->add<Image>(texture);
        picture.setTouchable(false);
        // This picture is made to reach as low as the shadow below the window.
        picture.setPosition(roundHalfUp(m_size.width - left - texture->size.width),
            roundHalfUp(m_size.height + StoreArt::WINDOW_SHADOW.height - texture->size.height));
    }
    const auto buttons = addButtons(*m_window);
    if (buttons.empty())
        return;
    float free = bottom - top;
    for (const auto* button : buttons)
        free -= button->height();
    const float gap = buttons.size() == 1 ? std::floor(free / 2) : std::ceil(free / 3);
    // A single button is the first and the last.
    buttons.front()->setPosition(left, top + gap);
    buttons.back()->setPosition(left, bottom - gap - buttons.back()->height());
}
