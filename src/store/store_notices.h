#pragma once
#include "core/texts.h"
#include "kit/notice.h"
#include "store/purchase/product_store.h"

// These make the notices about the store and about purchases. Titles and texts are given by their keys.
std::unique_ptr<Notice> storeNotice(
    Resources& resources, std::string_view title, std::string_view text, const TextValues& values = {});
std::unique_ptr<Notice> waitNotice(Resources& resources, std::string_view text);
// Null: there is nothing to tell.
std::unique_ptr<Notice> purchaseNotice(Resources& resources, PurchaseStatus status, const std::string& orderNumber);
std::unique_ptr<Notice> thanksNotice(Resources& resources, std::int64_t credits); // in hundredths; 0: it is not known how many
std::unique_ptr<Notice> refusedNotice(Resources& resources, const std::string& orderNumber);
