#pragma once
#include "core/texts.h"
#include "services/rest/store_records.h"

// What one opening of the store shows.
struct StoreContents {
    Catalogue catalogue;
    TextValues prices; // the prices that its texts and the banner mention: "ACTUAL_PRICE0" is that of the first package
};
