#pragma once
#include <string>
#include <string_view>

// The keys of this room's texts. The game loads the texts from a web service; the folder texts/ has what that service sends.
// clang-format off

namespace StoreMessage {
inline constexpr std::string_view
    BUTTON_PROMOCODE = "Store.PromoCodeButton",
    BUTTON_GIFTCARD = "Store.GiftCardButton",
    BUTTON_BUY = "Store.BuyButton",
    BUTTON_SUBMIT = "Buttons.Submit",
    PROMO_TITLE = "Store.CodePopup.Header",
    PROMO_SUBTITLE = "Store.CodePopup.Subtitle",
    PROMO_REFUSED = "Store.Own.PromoRefused",
    PROMO_CHECK_TEXT = "Store.Own.PromoCheck",
    PROMO_UNKNOWN = "Store.Own.PromoUnknown",
    LOADING_TITLE = "Popups.Store.ConnectionTitle",
    LOADING_TEXT = "Popups.Store.ConnectionMessage",
    ERROR_TITLE = "Popups.Store.ErrorTitle",
    ERROR_TEXT = "Popups.Store.ErrorMessage",
    PURCHASE_ERROR_TITLE = "Popups.Store.PurchaseErrorTitle",
    PURCHASE_ERROR_TEXT = "Popups.Store.PurchaseErrorMessage",
    PURCHASE_INIT_TITLE = "Popups.Store.OrderStatusTitle",
    PURCHASE_INIT_TEXT = "Popups.Store.OrderStatusMessage",
    PURCHASE_SUCC_TITLE = "Popups.Store.PurchaseCompleteTitle",
    PURCHASE_SUCC_TEXT = "Popups.Store.PurchaseCompleteMessage",
    PREPARING_TEXT = "Store.Own.PaymentWait",
    CHECKING_TEXT = "Store.Own.PaymentCheck",
    UNKNOWN_TITLE = "Store.Own.UnknownTitle",
    UNKNOWN_TEXT = "Store.Own.UnknownText",
    UNKNOWN_FAILED_TEXT = "Store.Own.UnknownFailed",
    UNSETTLED_TITLE = "Store.Own.UnsettledTitle",
    UNSETTLED_TEXT = "Store.Own.UnsettledText",
    UNSETTLED_OTHER_TEXT = "Store.Own.UnsettledOther",
    UNSETTLED_REFUSED_TEXT = "Store.Own.UnsettledRefused",
    UNKEPT_TEXT = "Store.Own.NotKept",
    NOT_CHARGED_TEXT = "Store.Own.Unavailable";
}

// The dialog of a device without a shop
namespace PaymentMessage {
inline constexpr std::string_view
    TITLE = "Store.Own.PaymentTitle",
    TEXT = "Store.Own.PaymentText",
    BUY = "Store.Own.PaymentBuy",
    FAIL = "Store.Own.PaymentFail";
}
