#pragma once
#include "core/resources.h"
#include "store/store_view.h"

// The store of phones and tablets: a drawer with a banner, a row for each package and a footer with two buttons.
class MobileStore final : public StoreView {
public:
    // None: the theme lacks what the drawer cannot do without.
    static std::unique_ptr<MobileStore> make(Resources& resources, const StoreContents& contents);
    void showPackages(const std::vector<StoreItem>& items) override;
};
