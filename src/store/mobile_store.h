#pragma once
#include "kit/opened.h"
#include "store/mobile_store_item.h"
#include "store/store_view.h"

class List;
class StorePromoPopup;

// The store of phones and tablets: a drawer with a banner, a row for each package and a footer with two buttons.
class MobileStore final : public StoreView {
public:
    // None: the theme lacks what the drawer cannot do without.
    static std::unique_ptr<MobileStore> make(Resources& resources, const StoreContents& contents);
    MobileStore(Resources& resources, const StoreContents& contents); // see make()
    void showPackages(const std::vector<StoreItem>& items) override;

    float width() const override { return m_size.width; }
    float height() const override { return m_size.height; }

private:
    void build() override;
    float addTopBanner(); // how high it is, as is the next
    float addFooter();
    std::vector<Node*> addButtons();
    void addList(float top, float height);
    void addRibbon();
    void askForCode();

    Resources& m_resources;
    const Catalogue m_catalogue;
    Size m_size;
    StoreRows m_rows;
    List* m_list = nullptr;
    Opened<StorePromoPopup> m_promoPopup;
};
