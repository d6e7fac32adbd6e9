#include "practice/web/form.h"

namespace practice {
namespace {
const CallFailure UNREADABLE{400, "The form cannot be read."};

// Returns the value behind a name in a header, with or without quotes.
std::string_view valueBehind(std::string_view name, std::string_view header)
{
    const auto start = header.find(name);
    if (start == std::string_view::npos)
        return {};
    const auto value = header.substr(start + name.size());
    return value.starts_with('"') ? value.substr(1, value.find('"', 1) - 1) : value.substr(0, value.find_first_of(";\r"));
}

void readPart(std::string_view part, Call& call)
{
    const auto end = part.find("\r\n\r\n");
    if (end == std::string_view::npos)
        throw UNREADABLE;
    const auto headers = part.substr(0, end), content = part.substr(end + 4);
    if (headers.find("; filename=") == std::string_view::npos)
        call.body[std::string(valueBehind("; name=", headers))] = content;
    else
        call.file = {std::string(valueBehind("Content-Type: ", headers)), content};
}
}

bool isForm(const IncomingRequest& request)
{
    return request.type.starts_with("multipart/form-data");
}

void readForm(Call& call)
{
    const auto border = std::string("\r\n--").append(valueBehind("boundary=", call.request.type));
    std::string_view rest = call.request.body;
    const auto skip = [&rest](std::string_view expected) {
        if (!rest.starts_with(expected))
            throw UNREADABLE;
        rest.remove_prefix(expected.size());
    };
    skip(std::string_view(border).substr(2)); // no line ends before the first border
    while (!rest.starts_with("--")) { // two dashes stand behind the last border
        skip("\r\n");
        const auto end = rest.find(border);
        if (end == std::string_view::npos)
            throw UNREADABLE;
        readPart(rest.substr(0, end), call);
        rest.remove_prefix(end + border.size());
    }
}
}
