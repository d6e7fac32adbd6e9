#include "services/rest/json_fields.h"
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace {
constexpr double LARGEST_INTEGER = 9.2e18; // a little less than 64 bits hold
constexpr double LARGEST_EXACT = 9e15; // above this, floating-point numbers leave out some integers

// Keeps the old value if the new one does not fit.
template <class Number> void readInteger(const Json& json, Number& number)
{
    if (!json.is_number())
        return;
    const auto real = json.get<double>();
    if (std::abs(real) > (json.is_number_integer() ? LARGEST_INTEGER : LARGEST_EXACT))
        return;
    const auto value = json.is_number_integer() ? json.get<std::int64_t>() : static_cast<std::int64_t>(real);
    if (value >= std::numeric_limits<Number>::min() && value <= std::numeric_limits<Number>::max())
        number = static_cast<Number>(value);
}
}

void writeJson(Json& json, const std::string& text)
{
    json = text;
}
void writeJson(Json& json, std::int64_t number)
{
    json = number;
}
void writeJson(Json& json, int number)
{
    json = number;
}
void writeJson(Json& json, double number)
{
    json = number;
}
void writeJson(Json& json, bool flag)
{
    json = flag;
}

void readJson(const Json& json, std::string& text)
{
    if (json.is_string())
        text = json.get_ref<const std::string&>();
    else if (json.is_number())
        text = json.dump();
}
void readJson(const Json& json, std::int64_t& number)
{
    readInteger(json, number);
}
void readJson(const Json& json, int& number)
{
    readInteger(json, number);
}
void readJson(const Json& json, double& number)
{
    if (json.is_number() && std::abs(json.get<double>()) <= LARGEST_EXACT)
        number = json.get<double>();
    else if (json.is_string()) // such as "0.92"
        readJson(Json::parse(json.get_ref<const std::string&>(), nullptr, false), number);
}
void readJson(const Json& json, bool& flag)
{
    if (json.is_boolean())
        flag = json.get<bool>();
}
void readJson(const Json& json, Json& whole)
{
    whole = json;
}

void jsonFields::makeObject(Json& json)
{
    json = Json::object();
}
void jsonFields::makeList(Json& json)
{
    json = Json::array();
}
Json& jsonFields::add(Json& object, std::string_view name)
{
    return object[std::string(name)];
}
Json& jsonFields::add(Json& list)
{
    return list.emplace_back();
}
bool jsonFields::isNull(const Json& json)
{
    return json.is_null();
}
const Json* jsonFields::find(const Json& object, std::string_view name)
{
    const auto member = object.is_object() ? object.find(name) : object.end();
    return member == object.end() ? nullptr : &*member;
}
void jsonFields::forEach(const Json& list, const std::function<void(const Json&)>& take)
{
    if (list.is_array())
        for (const auto& element : list)
            if (!element.is_null())
                take(element);
}
void jsonFields::forEachMember(const Json& object, const std::function<void(const std::string&, const Json&)>& take)
{
    if (object.is_object())
        for (const auto& [name, value] : object.items())
            if (!value.is_null())
                take(name, value);
}
std::string jsonFields::text(const std::function<void(Json&)>& write)
{
    Json json;
    write(json);
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
const Json* jsonFields::at(const Json& list, std::size_t index, std::size_t size)
{
    return list.is_array() && list.size() == size ? &list[index] : nullptr;
}
bool jsonFields::isOf(const Json& json, JsonKind kind)
{
    switch (kind) {
    case JsonKind::Text:
        return json.is_string() || json.is_number();
    case JsonKind::Number:
        return json.is_number();
    case JsonKind::Flag:
        return json.is_boolean();
    case JsonKind::List:
        return json.is_array();
    case JsonKind::Object:
        return json.is_object();
    case JsonKind::Anything:
        return !json.is_null();
    }
    return false;
}
