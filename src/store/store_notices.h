#pragma once
#include "core/texts.h"
#include "kit/notice.h"
#include "store/purchase/product_store.h"

// What the player reads about the store and what he has bought there. The texts are named by their keys.
std::unique_ptr<Notice> storeNotice(
    Resources& resources, std::string_view title, std::string_view text, const TextValues& values = {});
std::unique_ptr<Notice> waitNotice(Resources& resources, std::string_view text);
// Null: there is nothing to tell.
std::unique_ptr<Notice> purchaseNotice(Resources& resources, PurchaseStatus status, const std::string& orderNumber);
std::unique_ptr<Notice> thanksNotice(Resources& resources, std::int64_t credits); // in hundredths; 0: it is not known how many
