#include "platform/http_reports.h"

namespace {
std::string trimmed(std::string_view text)
{
    constexpr auto Blank = " \t\r\n";
    const auto first = text.find_first_not_of(Blank);
    return first == text.npos ? std::string() : std::string(text.substr(first, text.find_last_not_of(Blank) + 1 - first));
}
}

std::optional<std::pair<std::string, std::string>> splitHeader(std::string_view line)
{
    const auto colon = line.find(':');
    if (colon == line.npos)
        return std::nullopt;
    return std::pair(trimmed(line.substr(0, colon)), trimmed(line.substr(colon + 1)));
}
