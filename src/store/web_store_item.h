#pragma once
#include "store/store_row.h"

// A package, with picture and credits on the left, then a callout, the price and a button. Only the button can be pressed.
class WebStoreItem final : public StoreRow {
public:
    using StoreRow::StoreRow;
    void setPressed(bool) override { }
    bool tapped() override { return false; }

private:
    void arrange() override;
    void addCredits(Node& credits);
};
