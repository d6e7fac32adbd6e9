#pragma once
#include "store/store_row.h"

// A package, with name and credits beside the picture and the price on the right. A tap anywhere on it chooses the package.
class MobileStoreItem final : public StoreRow {
public:
    using StoreRow::StoreRow;
    void setPressed(bool pressed) override;
    bool tapped() override;

private:
    void arrange() override;
    void addPricePlate();
    void addCredits(float room);
};
