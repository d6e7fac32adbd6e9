#include "store/purchase/purchase_request.h"
#include <fmt/format.h>
#include <sstream>

// The credits follow a slash. Shops and files may still hold older requests, which have no slash and no credits.
std::string PurchaseRequest::packed() const
{
    return fmt::format("{} {} {}/{} {}", number, userId, accountTypeId, credits, packageToken);
}

std::optional<PurchaseRequest> PurchaseRequest::unpack(const std::string& packed)
{
    PurchaseRequest request;
    std::istringstream text(packed);
    text >> request.number >> request.userId >> request.accountTypeId;
    if (text.peek() == '/')
        text.ignore() >> request.credits;
    if (std::getline(text >> std::ws, request.packageToken))
        return request;
    return std::nullopt;
}
