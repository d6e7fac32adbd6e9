#pragma once
#include "kit/opened.h"
#include "store/store_row.h"

class StorePromoPopup;

// The base of the store's screens. It only tells what the player wants. Each form of the store arranges the same parts in its
// own way.
class StoreView : public Node {
public:
    // The player wants this package, or a gift card if the id is CasinoStoreManager::GIFT_CARD_ID.
    static constexpr EventType<StoreItem> PACKAGE{"package"};
    static constexpr EventType<std::string> PROMO_CODE{"promoCode"}; // the player has typed this code

    // Whether the art has loaded without which the store cannot be shown. All other art may be missing.
    static bool hasArt(const Resources& resources, const Catalogue& catalogue);
    StoreView(Resources& resources, const StoreContents& contents);

    virtual void showPackages(const std::vector<StoreItem>& items) = 0; // replaces those that were shown before

protected:
    void build() override;
    TexturePtr background() const;
    // Adds the picture at the top of the store, with its title, and returns its visible size. Without a picture, that is `plain`.
    Size addTopBanner(Node& parent, Size plain);
    std::vector<Node*> addButtons(Node& parent); // for a promo code and a gift card, if the theme wants them
    template <class Row> List& addList(Node& parent)
    {
        return addList(parent, [this] { return make<Row>(m_resources, m_rows); });
    }
    void addRibbon(Node& parent); // across the upper left corner of `parent`

    Resources& m_resources;
    const Catalogue m_catalogue;
    StoreRows m_rows;

private:
    List& addList(Node& parent, std::function<std::unique_ptr<ListItem>()> makeRow);
    void askForCode();

    Opened<StorePromoPopup> m_promoPopup;
};
