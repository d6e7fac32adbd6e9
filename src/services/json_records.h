#pragma once
#include "services/json_fields.h"
#include <cmath>
#include <cstdint>
#include <limits>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

namespace jsonFields {
template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;

template <class Value> Json write(const Value& value)
{
    if constexpr (isOptional<Value>) {
        return value ? write(*value) : Json();
    } else if constexpr (isList<Value>) {
        auto list = Json::array();
        for (const auto& element : value)
            list.push_back(write(element));
        return list;
    } else if constexpr (requires { Value::fields(); }) {
        return toJson(value);
    } else {
        return value;
    }
}

template <class Number> void readNumber(const Json& json, Number& number)
{
    if constexpr (std::is_integral_v<Number>) {
        const auto real = json.get<double>();
        if (std::abs(real) > 9e15 && !json.is_number_integer())
            return;
        const auto value = json.is_number_integer() ? json.get<std::int64_t>() : static_cast<std::int64_t>(real);
        if (value >= std::numeric_limits<Number>::min() && value <= std::numeric_limits<Number>::max())
            number = static_cast<Number>(value);
    } else {
        number = json.get<Number>();
    }
}

template <class Value> void read(const Json& json, Value& value)
{
    if constexpr (std::is_same_v<Value, Json>) {
        value = json;
    } else if constexpr (isOptional<Value>) {
        if (!json.is_null())
            read(json, *(value = typename Value::value_type{}));
    } else if constexpr (isList<Value>) {
        value.clear();
        if (json.is_array())
            for (const auto& element : json)
                if (!element.is_null())
                    read(element, value.emplace_back());
    } else if constexpr (requires { Value::fields(); }) {
        value = {};
        fromJson(json, value);
    } else if constexpr (std::is_same_v<Value, std::string>) {
        if (json.is_string())
            value = json.get_ref<const std::string&>();
        else if (json.is_number())
            value = json.dump();
    } else if constexpr (std::is_same_v<Value, bool>) {
        if (json.is_boolean())
            value = json.get<bool>();
    } else if (json.is_number()) {
        readNumber(json, value);
    }
}
}

template <class Record> Json toJson(const Record& record)
{
    auto json = Json::object();
    const auto write = [&](const auto& field) {
        auto value = jsonFields::write(record.*field.member);
        if (field.written == Written::Always || !value.is_null())
            json[std::string(field.name)] = std::move(value);
    };
    std::apply([&](const auto&... field) { (write(field), ...); }, Record::fields());
    return json;
}

template <class Record> void fromJson(const Json& json, Record& record)
{
    if (!json.is_object())
        return;
    const auto read = [&](const auto& field) {
        if (const auto member = json.find(field.name); member != json.end())
            jsonFields::read(*member, record.*field.member);
    };
    std::apply([&](const auto&... field) { (read(field), ...); }, Record::fields());
}
