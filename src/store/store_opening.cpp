#include "store/store_opening.h"
#include "assets/asset_loader.h"
#include "core/numbers.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "platform/platform.h"
#include "store/pre_store_popup.h"
#include "store/store_art.h"
#include "store/store_customer.h"
#include <cmath>
#include <fmt/format.h>

namespace {
// The price as it is quoted inside a text, with no more decimals than it needs: "$4.99", "$1,234.5"
std::string quotedPrice(double price)
{
    price = std::clamp(price, 0., 1e12); // the server sends it, and may be wrong
    const auto text = fmt::format("{}", price);
    const auto point = std::min(text.find('.'), text.size());
    return "$" + grouped(std::int64_t(price)) + text.substr(point);
}

int percentOff(const StoreItem& item)
{
    constexpr double Most = 1e6;
    const double percent = (1 - item.price / item.basePrice) * 100;
    return std::isfinite(percent) ? int(roundHalfUp(std::clamp(percent, -Most, Most))) : 0;
}

TextValues pricesOf(const Catalogue& catalogue)
{
    TextValues values;
    for (std::size_t i = 0; i < catalogue.items.size(); ++i) {
        const auto& item = catalogue.items[i];
        const auto add = [&](std::string_view name, std::string text) {
            values.emplace_back(fmt::format("{}{}", name, i), std::move(text));
        };
        add(Placeholder::BASE_PRICE, quotedPrice(item.basePrice));
        add(Placeholder::ACTUAL_PRICE, quotedPrice(item.price));
        add(Placeholder::PERCENT_OFF, std::to_string(percentOff(item)));
    }
    return values;
}
}

StoreOpening::StoreOpening(Resources& resources, CasinoStoreManager& purchases, Reports reports)
    : m_resources(resources)
    , m_purchases(purchases)
    , m_reports(std::make_shared<const Reports>(std::move(reports)))
    , m_patience(resources.platform.loop())
{
    ask();
}

void StoreOpening::ask()
{
    const auto customer = storeCustomer(m_resources);
    const auto& session = m_resources.model.player.session;
    const int application = m_resources.app.applicationId();
    m_log.info("Opening the store in {country}, {language}, {currency}",
        {{"country", customer.country}, {"language", customer.language}, {"currency", customer.currency}});
    m_resources.rest.find<Catalogue>(
        CatalogueQuestion{application, customer, session}, m_lifetime, [this](const Result<Catalogue>& reply) {
            if (reply)
                return take(*reply);
            m_log.error("Store service error: {msg}", {{"msg", reply.error()}});
            end(false);
        });
    m_resources.rest.find<Banner>(
        BannerQuestion{"OnStoreOpen", application, customer, session}, m_lifetime, [this](const Result<Banner>& reply) {
            if (!reply)
                m_log.error("Store popup service error: {msg}", {{"msg", reply.error()}});
            take(reply.value_or(Banner{}));
        });
}

void StoreOpening::take(const Catalogue& catalogue)
{
    constexpr int BannerPatience = 2000; // ms
    contents = {catalogue, pricesOf(catalogue)};
    m_hasCatalogue = true;
    m_purchases.loadProducts(catalogue.items, m_lifetime, [this](std::vector<StoreItem> items) {
        if (items.empty() || items == contents.catalogue.items)
            return; // the shop is out of reach or has no account here, or the player can buy what he sees
        contents.catalogue.items = std::move(items); // the texts still name the prices of the server
        const auto reports = m_reports; // a copy, since the call may destroy this object
        reports->changed();
    });
    if (m_hasBannerReply)
        load();
    else
        m_patience.once(BannerPatience, [this] { load(); });
}

void StoreOpening::take(const Banner& found)
{
    if (m_isLoading)
        return; // the banner comes too late
    if (!found.screen.items.empty())
        banner = found.screen;
    m_hasBannerReply = true;
    if (m_hasCatalogue)
        load();
}

void StoreOpening::end(bool success)
{
    const auto reports = m_reports; // a copy, since the call may destroy this object
    reports->ended(success);
}

void StoreOpening::load()
{
    m_isLoading = true;
    m_patience.stop();
    auto files = StoreArt::files(m_resources, contents.catalogue);
    if (banner)
        for (auto& file : preStoreFiles(m_resources, *banner))
            files.push_back(std::move(file));
    // What cannot be loaded is missing then, and the screens do without it.
    m_resources.loader.load({.images = std::move(files)}, m_lifetime, [this](bool) {
        m_resources.loader.load(
            {.images = StoreArt::archivedFiles(m_resources, contents.catalogue)}, m_lifetime, [this](bool) { end(true); });
    });
}
