#pragma once
#include "store/store_view.h"

// The store of phones and tablets: a drawer with a banner, a row for each package and a footer with two buttons.
class MobileStore final : public StoreView {
public:
    using StoreView::StoreView;
    void showPackages(const std::vector<StoreItem>& items) override;

    float width() const override { return m_size.width; }
    float height() const override { return m_size.height; }

private:
    void build() override;
    float addFooter(); // returns its height

    Size m_size;
    List* m_list = nullptr;
};
