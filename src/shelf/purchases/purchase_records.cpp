#include "shelf/purchases/purchase_records.h"
#include <fmt/format.h>

std::string VTProduct::priceString() const
{
    return fmt::format("{}{:.2f}", currencySymbol, price);
}

std::string VTProduct::text() const
{
    return fmt::format(
        "[VTProduct(id={}, title={}, description={}, price={}, locale={})]", id, title, description, priceString(), locale);
}
