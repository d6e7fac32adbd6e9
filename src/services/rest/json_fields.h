#pragma once
#include "core/result.h"
#include <cstdint>
#include <functional>
#include <map>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

// A record of the web services is a plain struct with one list of its members, which writeJson and readJson walk:
//
//     struct RouterReply {
//         std::string host;
//         template <class M = RouterReply> static constexpr auto fields() { return std::tuple{field("host", &M::host)}; }
//     };
//
// Members are texts, numbers, flags, other records, lists, maps by name and std::optional of these. Reading never fails: a member
// that is missing or makes no sense keeps the default of its struct. The JSON library takes a second to compile, so no header
// includes it.
using Json = nlohmann::json;

enum class Written { Always, WhenSet }; // an empty std::optional is written as null, or not at all
template <class Record, class Member> struct JsonField {
    std::string_view name;
    Member Record::*member;
    Written written;
};
template <class Record, class Member>
constexpr JsonField<Record, Member> field(std::string_view name, Member Record::*member, Written written = Written::Always)
{
    return {name, member, written};
}

void writeJson(Json& json, const std::string& text);
void writeJson(Json& json, std::int64_t number);
void writeJson(Json& json, int number);
void writeJson(Json& json, double number);
void writeJson(Json& json, bool flag);
void readJson(const Json& json, std::string& text);
void readJson(const Json& json, std::int64_t& number);
void readJson(const Json& json, int& number);
void readJson(const Json& json, double& number);
void readJson(const Json& json, bool& flag);
void readJson(const Json& json, Json& whole);
inline void readJson(const Json&, Success&) { } // of a reply whose content does not matter
template <class Value> void writeJson(Json& json, const std::optional<Value>& value);
template <class Value> void readJson(const Json& json, std::optional<Value>& value);
template <class Value> void writeJson(Json& json, const std::vector<Value>& list);
template <class Value> void readJson(const Json& json, std::vector<Value>& list);
template <class Value> void writeJson(Json& json, const std::map<std::string, Value>& map);
template <class Value> void readJson(const Json& json, std::map<std::string, Value>& map);
template <class Record>
requires requires
{
    Record::fields();
}
void writeJson(Json& json, const Record& record);
template <class Record>
requires requires
{
    Record::fields();
}
void readJson(const Json& json, Record& record);

namespace jsonFields {
void makeObject(Json& json);
void makeList(Json& json);
Json& add(Json& object, std::string_view name);
Json& add(Json& list);
bool isNull(const Json& json);
const Json* find(const Json& object, std::string_view name); // none: no such member, or no object
// Both leave out what is null.
void forEach(const Json& list, const std::function<void(const Json&)>& take);
void forEachMember(const Json& object, const std::function<void(const std::string& name, const Json&)>& take);
std::string text(const std::function<void(Json&)>& write); // on one line; broken characters are replaced
const Json* at(const Json& list, std::size_t index, std::size_t size); // none: it is no list, or not of that size

enum class JsonKind { Text, Number, Flag, List, Object, Anything };
bool isOf(const Json& json, JsonKind kind); // a number serves as text, too; null is nothing
}

template <class Value> void writeJson(Json& json, const std::optional<Value>& value)
{
    if (value)
        writeJson(json, *value);
}
template <class Value> void writeJson(Json& json, const std::vector<Value>& list)
{
    jsonFields::makeList(json);
    for (const auto& element : list)
        writeJson(jsonFields::add(json), element);
}
template <class Value> void writeJson(Json& json, const std::map<std::string, Value>& map)
{
    jsonFields::makeObject(json);
    for (const auto& [name, value] : map)
        writeJson(jsonFields::add(json, name), value);
}
template <class Record>
requires requires
{
    Record::fields();
}
void writeJson(Json& json, const Record& record)
{
    jsonFields::makeObject(json);
    const auto write = [&]<class Member>(const JsonField<Record, Member>& field) {
        const auto& member = record.*field.member;
        if constexpr (requires { member.has_value(); })
            if (!member && field.written == Written::WhenSet)
                return;
        writeJson(jsonFields::add(json, field.name), member);
    };
    std::apply([&](const auto&... field) { (write(field), ...); }, Record::fields());
}

template <class Value> void readJson(const Json& json, std::optional<Value>& value)
{
    if (!jsonFields::isNull(json))
        readJson(json, *(value = Value{}));
}
template <class Value> void readJson(const Json& json, std::vector<Value>& list)
{
    list.clear();
    jsonFields::forEach(json, [&list](const Json& element) { readJson(element, list.emplace_back()); });
}
template <class Value> void readJson(const Json& json, std::map<std::string, Value>& map)
{
    map.clear();
    jsonFields::forEachMember(json, [&map](const std::string& name, const Json& value) { readJson(value, map[name]); });
}
template <class Record>
requires requires
{
    Record::fields();
}
void readJson(const Json& json, Record& record)
{
    record = {};
    const auto read = [&](const auto& field) {
        if (const auto* member = jsonFields::find(json, field.name))
            readJson(*member, record.*field.member);
    };
    std::apply([&](const auto&... field) { (read(field), ...); }, Record::fields());
}

// Returns the JSON as a text, for a log or for a member of another record.
template <class Value> std::string jsonText(const Value& value)
{
    return jsonFields::text([&value](Json& json) { writeJson(json, value); });
}

// For values from outside, such as those of the page around the game. Returns none if the JSON is of another kind.
namespace jsonFields {
template <class Value> std::optional<Value> readIfFits(const Json* json)
{
    constexpr bool IsObject = requires
    {
        Value::fields();
    }
    || requires
    {
        typename Value::mapped_type;
    };
    constexpr auto Kind = IsObject           ? JsonKind::Object
        : std::is_same_v<Value, std::string> ? JsonKind::Text
        : std::is_same_v<Value, bool>        ? JsonKind::Flag
        : std::is_arithmetic_v<Value>        ? JsonKind::Number
        : std::is_same_v<Value, Success>     ? JsonKind::Anything
                                             : JsonKind::List;
    if (!json || !isOf(*json, Kind))
        return std::nullopt;
    Value value{};
    readJson(*json, value);
    return value;
}
}
