#include "store/store_notices.h"
#include "kit/coins.h"
#include "kit/text_keys.h"
#include "store/text_keys.h"

namespace {
std::unique_ptr<Notice> orderNotice(Resources& resources, std::string_view text, const std::string& orderNumber)
{
    return storeNotice(resources, StoreMessage::PURCHASE_ERROR_TITLE, text,
        {{std::string(Placeholder::ORDER_NUMBER), orderNumber.empty() ? "---" : orderNumber}});
}
}

std::unique_ptr<Notice> storeNotice(Resources& resources, std::string_view title, std::string_view text, const TextValues& values)
{
    const auto& texts = resources.texts;
    return Node::make<Notice>(resources,
        NoticeText{.title = texts.get(title), .text = texts.get(text, values), .titleWraps = true},
        PopupSetup{.closing = PopupSetup::Closing::Ok, .stripe = PopupSetup::Stripe::None, .footer = true});
}

std::unique_ptr<Notice> waitNotice(Resources& resources, std::string_view text)
{
    const auto& texts = resources.texts;
    return Node::make<Notice>(resources,
        NoticeText{.title = texts.get(StoreMessage::LOADING_TITLE), .text = texts.get(text), .titleWraps = true},
        PopupSetup{.stripe = PopupSetup::Stripe::None});
}

std::unique_ptr<Notice> purchaseNotice(Resources& resources, PurchaseStatus status, const std::string& orderNumber)
{
    switch (status) {
    case PurchaseStatus::Failed:
        return storeNotice(resources, StoreMessage::PURCHASE_ERROR_TITLE, StoreMessage::NOT_CHARGED_TEXT);
    case PurchaseStatus::EarlierFailed:
        return storeNotice(resources, StoreMessage::PURCHASE_ERROR_TITLE, StoreMessage::UNKNOWN_FAILED_TEXT);
    case PurchaseStatus::Unkept:
        return storeNotice(resources, StoreMessage::PURCHASE_ERROR_TITLE, StoreMessage::UNKEPT_TEXT);
    case PurchaseStatus::Unsettled:
        return storeNotice(resources, StoreMessage::UNSETTLED_TITLE, StoreMessage::UNSETTLED_TEXT);
    case PurchaseStatus::UnsettledOther:
        return storeNotice(resources, StoreMessage::UNSETTLED_TITLE, StoreMessage::UNSETTLED_OTHER_TEXT);
    case PurchaseStatus::UnsettledRefused:
        return orderNotice(resources, StoreMessage::UNSETTLED_REFUSED_TEXT, orderNumber);
    case PurchaseStatus::Unknown:
        return storeNotice(resources, StoreMessage::UNKNOWN_TITLE, StoreMessage::UNKNOWN_TEXT);
    case PurchaseStatus::Initiated:
        return storeNotice(resources, StoreMessage::PURCHASE_INIT_TITLE, StoreMessage::PURCHASE_INIT_TEXT);
    case PurchaseStatus::Completed: // thanksNotice() tells of it
    case PurchaseStatus::Refused: // refusedNotice() tells of it
    case PurchaseStatus::Cancelled:
    case PurchaseStatus::Checking: // a NoticedWait tells of it
        break;
    }
    return nullptr;
}

std::unique_ptr<Notice> thanksNotice(Resources& resources, std::int64_t credits)
{
    auto thanks = storeNotice(resources, StoreMessage::PURCHASE_SUCC_TITLE, StoreMessage::PURCHASE_SUCC_TEXT);
    thanks->addPicture(coinStack(resources, 4, credits > 0 ? coinAmount(credits) : "$"));
    return thanks;
}

std::unique_ptr<Notice> refusedNotice(Resources& resources, const std::string& orderNumber)
{
    return orderNotice(resources, StoreMessage::PURCHASE_ERROR_TEXT, orderNumber);
}
