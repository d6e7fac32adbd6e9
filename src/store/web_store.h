#pragma once
#include "store/store_view.h"

class WebStoreItem;

// The store of a page: a window with a banner, the first package large below it, a list of the others, and two buttons.
class WebStore final : public StoreView {
public:
    using StoreView::StoreView;
    void showPackages(const std::vector<StoreItem>& items) override;

private:
    void build() override;
    void addPackages();
    void addFooter();

    Size m_size; // of the window
    Rectangle m_place; // the place of banner and packages in the window
    float m_bannerHeight = 0;
    Node* m_window = nullptr;
    Node* m_packages = nullptr;
    WebStoreItem* m_first = nullptr;
    List* m_others = nullptr;
};
