#pragma once
#include "kit/opened.h"
#include "store/store_row.h"

class StorePromoPopup;

// The store's screen. It only tells what the player wants. Its forms are made of the same parts; each arranges them by itself.
class StoreView : public Node {
public:
    static constexpr EventType<StoreItem> PACKAGE{"package"}; // he wants this one; or a gift card, by GIFT_CARD_ID
    static constexpr EventType<std::string> PROMO_CODE{"promoCode"}; // he has typed this

    // Else it cannot be shown: all other art may be missing.
    static bool hasArt(const Resources& resources, const Catalogue& catalogue);
    StoreView(Resources& resources, const StoreContents& contents);

    virtual void showPackages(const std::vector<StoreItem>& items) = 0; // in place of those before

protected:
    void build() override;
    TexturePtr background() const;
    // What is seen of it. Without a picture it is as large as `plain`.
    Size addBanner(Node& parent, Size plain);
    std::vector<Node*> addButtons(Node& parent); // for a promo code and a gift card, if the theme wants them
    template <class Row> List& addList(Node& parent)
    {
        return addList(parent, [this] { return make<Row>(m_resources, m_rows); });
    }
    void addRibbon(Node& parent); // across its upper left corner

    Resources& m_resources;
    const Catalogue m_catalogue;
    StoreRows m_rows;

private:
    List& addList(Node& parent, std::function<std::unique_ptr<ListItem>()> makeRow);
    void askForCode();

    Opened<StorePromoPopup> m_promoPopup;
};
