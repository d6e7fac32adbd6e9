#pragma once
#include "core/app.h"
#include <optional>
#include <span>

// More of the numbers that the maker's services use (the game's own are in core/app.h), and the names that people read. In each
// list of names, a number's name stands at the index of that number.
namespace detail {
constexpr std::optional<std::string_view> nameOf(int number, std::span<const std::string_view> names)
{
    return number >= 0 && number < static_cast<int>(names.size()) ? std::optional(names[static_cast<std::size_t>(number)])
                                                                  : std::nullopt;
}
}

namespace ApplicationId {
inline constexpr int NOLVAR = 1, CASINO_TAMBER = 4, QUORIX = 5;
}
namespace AccountTypeId {
inline constexpr int LOCAL = NOLVAR, GOOGLE_PLUS = 3, YAHOO = 4, MICROSOFT = 5;
// People know Nolvar's accounts by the name of its casino, Vanto.
inline constexpr std::string_view NAMES[]{"Unknown", "Vanto", "Facebook", "Google+", "Yahoo!", "Microsoft"};
constexpr auto displayName(int type)
{
    return detail::nameOf(type, NAMES);
}
}
namespace OriginId {
inline constexpr int NOLVAR = 1, LOCAL = DIRECT_PORTAL, IPAD = 4, IPHONE = 5, KINDLE = 6;
inline constexpr std::string_view NAMES[]{"Unknown", "Nolvar", "VantoPortal", "Facebook", "iPad", "iPhone", "Kindle", "Android"};
constexpr auto displayName(int origin)
{
    return detail::nameOf(origin, NAMES);
}
}
namespace AuthenticationType {
// Google's, Yahoo's and Microsoft's accounts have no word of their own in the settings, and count as Nolvar's.
constexpr std::string_view byAccountTypeId(int type)
{
    return type == AccountTypeId::FACEBOOK ? FACEBOOK : NOLVAR;
}
}
