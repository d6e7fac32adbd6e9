#pragma once
#include "core/result.h"
#include <functional>
#include <string>
#include <vector>

// The device's own shop, in which players pay. So far there is only PracticeBilling (store/purchase/), for devices without one.
// Each call is answered once, between frames.
class Billing {
public:
    struct Product {
        std::string id;
        double price = 0; // in units of the currency
    };
    // The shop keeps a purchase until it is consumed, even if the app ends or is removed. If nobody consumes it for some time,
    // the shop gives the money back. Until one of the two has happened, the player cannot buy the same product again.
    struct Purchase {
        std::string productId;
        std::string request; // what buy() was given
        std::string orderNumber; // on the player's receipt
        std::string data, signature; // the receipt with all of the above, and the signature that proves it
    };
    enum class Outcome {
        Bought,
        Pending, // the player pays later, such as in cash, and start() lists the purchase once he has
        Cancelled,
        Failed, // the player has not paid
        Unkept, // the player was not asked, since this device cannot keep what proves his purchase
        Unclear // the player may have paid, for this purchase or an earlier one of the same product: start() tells
    };

    virtual ~Billing() = default;
    // Starts the shop with the `billingKey` of services/config.h, and answers with all purchases that are not consumed, and with
    // unclear ones that another window has consumed meanwhile. An unclear purchase that is not among them is not paid.
    virtual void start(const std::string& key, std::function<void(Result<std::vector<Purchase>>)> done) = 0;
    // Answers with the prices of the products, and leaves out those that the shop does not know.
    virtual void lookUp(std::vector<std::string> products, std::function<void(Result<std::vector<Product>>)> done) = 0;
    // Asks the player to buy the product. He may take his time, so the answer may come late. No answer comes if he
    // logs out before he could be asked, since nobody waits for it any more.
    virtual void buy(const std::string& product, const std::string& request, std::function<void(Outcome, const Purchase&)> done)
        = 0;
    // This also succeeds if the purchase was consumed before.
    virtual void consume(const Purchase& purchase, std::function<void(Result<>)> done) = 0;
};
