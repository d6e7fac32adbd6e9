#include "store/store_customer.h"
#include "core/languages.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/identity.h"
#include "services/rest/rest_values.h"

StoreCustomer storeCustomer(const Resources& resources)
{
    const auto& currency = resources.identity.social.currency;
    return {
        .userId = resources.model.player.userId,
        .platform = std::string(PLATFORM_NAME),
        .country = std::string(countryOf(resources.platform.device().locale())),
        .language = resources.languages.current(),
        .currency = currency.empty() ? "USD" : currency,
        .paymentProvider = PAYMENT_PROVIDER_ID,
    };
}
