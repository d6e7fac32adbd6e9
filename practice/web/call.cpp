#include "practice/web/call.h"
#include "practice/accounts.h"

namespace practice {
std::string Call::text(const char* name) const
{
    const auto found = body.find(name);
    if (found == body.end() || found->is_null())
        return {};
    if (!found->is_string())
        throw CallFailure{400, std::string(name) + " must be a text."};
    return found->get<std::string>();
}

std::string Call::shortText(const char* name) const
{
    auto found = text(name);
    if (found.size() > Accounts::LONGEST_NAME)
        throw CallFailure{400, std::string(name) + " is too long."};
    return found;
}

Long Call::number(const char* name, Long otherwise) const
{
    const auto found = body.find(name);
    if (found == body.end() || found->is_null())
        return otherwise;
    if (!found->is_number_integer())
        throw CallFailure{400, std::string(name) + " must be a whole number."};
    return found->get<Long>();
}
}
