#pragma once
#include "core/result.h"
#include <functional>
#include <string>
#include <vector>

// The shop that comes with the device, where players pay. Each call is answered once, between frames.
class Billing {
public:
    struct Product {
        std::string id;
        double price = 0; // in units of the currency
    };
    // It is kept until it is consumed, also when the app ends or is removed; only then is the same product sold again.
    struct Purchase {
        std::string productId;
        std::string request; // as buy() was given it
        std::string orderNumber; // on the player's receipt
        std::string data, signature; // the receipt, which holds all of the above, and by which it is known to be true
    };
    enum class Outcome {
        Bought,
        Cancelled,
        Failed, // he has not paid
        Unclear // perhaps he has paid, now or the last time: start() tells
    };

    virtual ~Billing() = default;
    // With the edition's key. Answers with all that was bought and not consumed. An unclear purchase is either among it or will
    // never be.
    virtual void start(const std::string& key, std::function<void(Result<std::vector<Purchase>>)> done) = 0;
    // Products that it does not know are left out.
    virtual void lookUp(std::vector<std::string> products, std::function<void(Result<std::vector<Product>>)> done) = 0;
    // Asks the player, who may take his time.
    virtual void buy(const std::string& product, const std::string& request, std::function<void(Outcome, const Purchase&)> done)
        = 0;
    virtual void consume(const Purchase& purchase, std::function<void(Result<>)> done) = 0; // also if it has been before
};
