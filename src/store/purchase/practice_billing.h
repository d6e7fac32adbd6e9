#pragma once
#include "core/resources.h"
#include "kit/windows.h"
#include "platform/billing.h"
#include "store/noticed_wait.h"

// The shop of a device that has none: the practice server sells, and nobody pays. As on a real device, the question to the player
// lies above all that the game shows, and stays there even if he is logged out meanwhile.
class PracticeBilling final : public Billing {
public:
    using Done = std::function<void(Outcome, const Purchase&)>;

    PracticeBilling(Resources& resources, Windows& dialogs);
    void start(const std::string& key, std::function<void(Result<std::vector<Purchase>>)> done) override;
    void lookUp(std::vector<std::string> products, std::function<void(Result<std::vector<Product>>)> done) override;
    void buy(const std::string& product, const std::string& request, Done done) override;
    void consume(const Purchase& purchase, std::function<void(Result<>)> done) override;

private:
    void askPlayer(const std::string& product, double price, const std::string& request, Done done); // whether he buys
    void pay(const std::string& product, const std::string& request, Done done);
    std::string buyer();

    Lifetime m_lifetime;
    Resources& m_resources;
    Windows& m_dialogs;
    std::optional<NoticedWait> m_priceWait; // before the player is asked
    std::vector<std::string> m_unclear; // requests to buy of which nobody knows what has come
};
