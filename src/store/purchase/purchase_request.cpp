#include "store/purchase/purchase_request.h"
#include <fmt/format.h>
#include <sstream>

std::string PurchaseRequest::packed() const
{
    return fmt::format("{} {} {} {}", number, userId, accountTypeId, packageToken);
}

std::optional<PurchaseRequest> PurchaseRequest::unpack(const std::string& packed)
{
    PurchaseRequest request;
    std::istringstream text(packed);
    if (std::getline(text >> request.number >> request.userId >> request.accountTypeId >> std::ws, request.packageToken))
        return request;
    return std::nullopt;
}
