#include "store/purchase/practice_billing.h"
#include "core/log.h"
#include "core/secrets.h"
#include "core/text.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/rest/rest_client.h"
#include "store/purchase/payment_dialog.h"
#include "store/purchase/purchase_request.h"
#include "store/text_keys.h"
#include <array>

namespace {
constexpr std::int64_t PATIENCE = 15'000; // ms that a payment may take

// What is sent. The shop does not learn who plays.
struct PriceQuestion {
    static constexpr bool USES_STATIC_TOKEN = true;
    std::vector<std::string> products;
    std::string path() const { return "/billingService/v1/products"; }
    template <class P = PriceQuestion> static constexpr auto fields() { return std::tuple{field("products", &P::products)}; }
};
struct Prices {
    struct Product {
        std::string id;
        double price = 0;
        template <class P = Product> static constexpr auto fields()
        {
            return std::tuple{field("id", &P::id), field("price", &P::price)};
        }
    };
    std::vector<Product> products;
    template <class P = Prices> static constexpr auto fields() { return std::tuple{field("products", &P::products)}; }
};

struct BuyerCall {
    static constexpr bool USES_STATIC_TOKEN = true;
    std::string_view action;
    std::string buyer;
    std::string product = {}, purchaseRequest = {}; // to buy
    std::string orderNumber = {}; // to consume
    std::vector<std::string> givenUp = {}; // earlier requests to buy, which must come to nothing unless they have succeeded
    std::string path() const { return "/billingService/v1/" + std::string(action); }
    template <class B = BuyerCall> static constexpr auto fields()
    {
        return std::tuple{field("buyer", &B::buyer), field("product", &B::product), field("purchaseRequest", &B::purchaseRequest),
            field("orderNumber", &B::orderNumber), field("givenUp", &B::givenUp)};
    }
};
struct Purchases {
    struct Purchase {
        std::string product, purchaseRequest, orderNumber, receipt, receiptSignature;
        template <class P = Purchase> static constexpr auto fields()
        {
            return std::tuple{field("product", &P::product), field("purchaseRequest", &P::purchaseRequest),
                field("orderNumber", &P::orderNumber), field("receipt", &P::receipt),
                field("receiptSignature", &P::receiptSignature)};
        }
    };
    std::optional<std::vector<Purchase>> purchases; // none: the answer does not come from the shop
    template <class P = Purchases> static constexpr auto fields() { return std::tuple{field("purchases", &P::purchases)}; }
};

// All answers of the shop list purchases.
void ask(RestClient& rest, const BuyerCall& call, const Lifetime& owner,
    std::function<void(Result<std::vector<Billing::Purchase>>)> done)
{
    rest.create<Purchases>(call, owner, [done = std::move(done)](const Result<Purchases>& reply) {
        if (!reply || !reply->purchases)
            return done(Failure{reply ? "the answer lists no purchases" : reply.error()});
        std::vector<Billing::Purchase> purchases;
        for (const auto& [product, request, orderNumber, receipt, signature] : *reply->purchases)
            purchases.push_back({product, request, orderNumber, receipt, signature});
        done(std::move(purchases));
    });
}
}

PracticeBilling::PracticeBilling(Resources& resources, Windows& dialogs)
    : m_resources(resources)
    , m_dialogs(dialogs)
{
    resources.model.player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [this] { m_priceWait.reset(); });
}

// Returns the secret text by which the shop knows the buyer: whoever has it can get what was paid. It is empty if this device
// cannot keep it, and the shop refuses an empty text.
std::string PracticeBilling::buyer()
{
    constexpr auto FileName = "practice-buyer";
    auto& files = m_resources.platform.files();
    if (!files.exists(Place::Storage, FileName)) {
        std::array<std::uint8_t, 16> random{};
        m_resources.platform.device().randomBytes(random);
        if (const auto kept = files.write(Place::Storage, FileName, hexadecimal(std::as_bytes(std::span(random)))); !kept)
            Logger("Billing").error("nobody can buy: {reason}", {{"reason", kept.error()}});
    }
    auto buyer = files.read(Place::Storage, FileName, 64).value_or("");
    hideFromLog(buyer);
    return buyer;
}

void PracticeBilling::start(const std::string&, std::function<void(Result<std::vector<Purchase>>)> done)
{
    const BuyerCall call{.action = "purchases", .buyer = buyer(), .givenUp = m_unclear};
    ask(m_resources.rest, call, m_lifetime, [this, told = m_unclear, done = std::move(done)](const auto& purchases) {
        if (purchases)
            std::erase_if(m_unclear, [&](const auto& each) { return std::find(told.begin(), told.end(), each) != told.end(); });
        done(purchases);
    });
}

void PracticeBilling::lookUp(std::vector<std::string> products, std::function<void(Result<std::vector<Product>>)> done)
{
    m_resources.rest.create<Prices>(
        PriceQuestion{std::move(products)}, m_lifetime, [done = std::move(done)](const Result<Prices>& reply) {
            if (!reply)
                return done(Failure{reply.error()});
            std::vector<Product> products;
            for (const auto& [id, price] : reply->products)
                products.push_back({id, price});
            done(std::move(products));
        });
}

void PracticeBilling::buy(const std::string& product, const std::string& request, Done done)
{
    m_priceWait.emplace(m_resources, StoreMessage::PREPARING_TEXT, [this, product, done] {
        m_priceWait.reset();
        done(Outcome::Cancelled, {product});
    });
    lookUp({product}, m_priceWait->lifetime().bind([this, product, request, done](const auto& known) {
        m_priceWait.reset();
        if (!known || known->empty())
            return done(Outcome::Failed, {product});
        if (buyer().empty() || !m_resources.platform.files().keepStorage())
            return done(Outcome::Unkept, {product});
        askPlayer(product, known->front().price, request, done);
    }));
}

void PracticeBilling::askPlayer(const std::string& product, double price, const std::string& request, Done done)
{
    const auto credits = PurchaseRequest::unpack(request).value_or(PurchaseRequest()).credits;
    const auto dialog = m_dialogs.open(Node::make<PaymentDialog>(m_resources, price, credits));
    dialog->on(PaymentDialog::ANSWERED, m_lifetime, [this, dialog, product, request, done](Outcome wish) {
        if (wish != Outcome::Bought)
            return done(wish, {product});
        pay(product, request, [dialog, done](Outcome outcome, const Purchase& purchase) {
            dialog.close();
            done(outcome, purchase);
        });
    });
}

void PracticeBilling::pay(const std::string& product, const std::string& request, Done done)
{
    const auto payment = std::make_shared<Lifetime>(); // until it is answered, or nobody waits for it any more
    const auto answer = [payment, done = std::move(done)](Outcome outcome, const Purchase& purchase) {
        payment->end();
        done(outcome, purchase);
    };
    const std::function<void()> giveUp = m_lifetime.bind([this, answer, product, request] {
        m_unclear.push_back(request);
        answer(Outcome::Unclear, {product, request});
    });
    m_resources.platform.loop().after(PATIENCE, *payment, giveUp);
    const BuyerCall call{.action = "buy", .buyer = buyer(), .product = product, .purchaseRequest = request};
    ask(m_resources.rest, call, *payment, [answer, giveUp](const auto& purchases) {
        if (!purchases)
            giveUp();
        else if (purchases->empty())
            answer(Outcome::Pending, {});
        else
            answer(Outcome::Bought, purchases->front());
    });
}

void PracticeBilling::consume(const Purchase& purchase, std::function<void(Result<>)> done)
{
    const BuyerCall call{.action = "consume", .buyer = buyer(), .orderNumber = purchase.orderNumber};
    ask(m_resources.rest, call, m_lifetime, [done = std::move(done)](const auto& consumed) {
        if (consumed)
            done(Success());
        else
            done(Failure{consumed.error()});
    });
}
