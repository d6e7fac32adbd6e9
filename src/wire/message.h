#pragma once
#include "core/result.h"
#include "wire/record.h"
#include <algorithm>
#include <limits>
#include <optional>
#include <tuple>
#include <type_traits>
#include <utility>

// A message is a plain struct with one list of its fields, which `encode` and `decode` walk:
//
//     struct DealRequest {
//         int gameId = 0;
//         std::int64_t bet = 0;
//         std::optional<std::vector<int>> gaffe;
//         static constexpr auto fields()
//         {
//             return std::tuple{required<Short>("D", &DealRequest::gameId), required<Long>("T", &DealRequest::bet),
//                 optional<Shorts>("U", &DealRequest::gaffe)};
//         }
//     };
//
// The type in front is the kind on the wire. Integers are written in exactly that width and read from any. A member
// may be another message or a list of them (Record, Records), an enum, or a std::optional of all these.
enum class Presence {
    Required, // always written; a record without it does not decode
    Usual, // always written; where it is missing, the member keeps its default
    Optional, // written unless the member has its default, which it keeps where the key is missing
    Alternative // never written; when it is there it replaces what an earlier field has read
};

template <class Wire, class Message, class Member> struct Field {
    using Kind = Wire;
    std::string_view key;
    Member Message::*member;
    Presence presence;
};
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> required(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::Required};
}
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> usual(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::Usual};
}
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> optional(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::Optional};
}
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> alternative(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::Alternative};
}

// A record whose form depends on a number read before it: the index of the variant's alternative. Any other number
// gives the first alternative, std::monostate, which is written as an empty record.
template <class Message, class... Forms> struct Choice {
    using Kind = Record;
    std::string_view key;
    std::variant<std::monostate, Forms...> Message::*member;
    int Message::*index;
    Presence presence;
};
template <class Message, class... Forms>
constexpr Choice<Message, Forms...> choice(
    std::string_view key, std::variant<std::monostate, Forms...> Message::*member, int Message::*index)
{
    return {key, member, index, Presence::Usual};
}

template <class Message> Record encode(const Message& message);
template <class Message> Result<Message> decode(const Record& record); // an error names the key

namespace wire {
template <class Message> void readFields(const Record& record, Message& message, std::string& error);

template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;
template <class T> constexpr bool isInteger = std::is_integral_v<T> && !std::is_same_v<T, bool>;

template <class Wire, class Member> Wire toWire(const Member& member)
{
    if constexpr (std::is_same_v<Wire, Member>) {
        return member;
    } else if constexpr (isList<Wire>) {
        Wire list;
        list.reserve(member.size());
        for (const auto& element : member)
            list.push_back(toWire<typename Wire::value_type>(element));
        return list;
    } else if constexpr (std::is_same_v<Wire, Record>) {
        return encode(member);
    } else {
        // It may have come in a wider kind from somebody else: the nearest number that this one holds.
        using Limits = std::numeric_limits<Wire>;
        return static_cast<Wire>(std::clamp<std::int64_t>(static_cast<std::int64_t>(member), Limits::min(), Limits::max()));
    }
}

// Says in `error` what is wrong with the value.
template <class From, class Member> void fromWire(const From& value, Member& member, std::string& error)
{
    if constexpr (std::is_same_v<From, Member>) {
        member = value;
    } else if constexpr (std::is_enum_v<Member> && isInteger<From>) {
        std::underlying_type_t<Member> number{};
        fromWire(value, number, error);
        member = static_cast<Member>(number);
    } else if constexpr (isInteger<From> && isInteger<Member>) {
        member = static_cast<Member>(value);
        if (member != value)
            error = "number too large";
    } else if constexpr (isList<From> && isList<Member>) {
        member.clear();
        member.reserve(value.size());
        for (const auto& element : value)
            if (fromWire(element, member.emplace_back(), error); !error.empty())
                return;
    } else if constexpr (std::is_same_v<From, Record> && requires { Member::fields(); }) {
        readFields(value, member, error);
    } else {
        error = "wrong kind";
    }
}

template <class Member> bool isDefault(const Member& member, const Member& initial)
{
    if constexpr (isList<Member>)
        return member.empty();
    else if constexpr (requires { member == initial; })
        return member == initial;
    else
        return false;
}
template <class Message> const Message& defaults()
{
    static const Message message{};
    return message;
}

template <class Wire, class Message, class Member>
void write(const Field<Wire, Message, Member>& field, const std::type_identity_t<Message>& message, Record& record)
{
    const Member& member = message.*field.member;
    if (field.presence == Presence::Alternative)
        return;
    if constexpr (isOptional<Member>) {
        if (member)
            record.add(field.key, toWire<Wire>(*member));
    } else {
        if (field.presence == Presence::Optional && isDefault(member, defaults<Message>().*field.member))
            return;
        record.add(field.key, toWire<Wire>(member));
    }
}

template <class Wire, class Message, class Member>
void read(
    const Field<Wire, Message, Member>& field, const Record& record, std::type_identity_t<Message>& message, std::string& error)
{
    if (!error.empty())
        return;
    const auto* value = record.find(field.key);
    if (!value) {
        if (field.presence == Presence::Required)
            error = "missing key " + std::string(field.key);
        return;
    }
    Member& member = message.*field.member;
    std::visit(
        [&](const auto& held) {
            if constexpr (isOptional<Member>)
                fromWire(held, member.emplace(), error);
            else
                fromWire(held, member, error);
        },
        *value);
    if (!error.empty())
        error += " under key " + std::string(field.key);
}

template <class Message, class... Forms>
void write(const Choice<Message, Forms...>& field, const std::type_identity_t<Message>& message, Record& record)
{
    record.add(field.key,
        std::visit(
            [](const auto& form) {
                if constexpr (std::is_same_v<decltype(form), const std::monostate&>)
                    return Record();
                else
                    return encode(form);
            },
            message.*field.member));
}

template <class Message, class... Forms>
void read(
    const Choice<Message, Forms...>& field, const Record& record, std::type_identity_t<Message>& message, std::string& error)
{
    const auto* value = record.find(field.key);
    const auto* held = value ? std::get_if<Record>(value) : nullptr;
    const auto readForm = [&]<class Form>(int index, std::type_identity<Form>) {
        if (index != message.*field.index || !error.empty())
            return;
        readFields(held ? *held : Record(), (message.*field.member).template emplace<Form>(), error);
    };
    int index = 0;
    (readForm(++index, std::type_identity<Forms>{}), ...);
}
}

template <class Message> Record encode(const Message& message)
{
    Record record;
    std::apply(
        [&]([[maybe_unused]] const auto&... field) {
            record.reserve(sizeof...(field));
            (wire::write(field, message, record), ...);
        },
        Message::fields());
    return record;
}

template <class Message> void wire::readFields(const Record& record, Message& message, std::string& error)
{
    std::apply([&]([[maybe_unused]] const auto&... field) { (read(field, record, message, error), ...); }, Message::fields());
}

template <class Message> Result<Message> decode(const Record& record)
{
    Message message;
    std::string error;
    wire::readFields(record, message, error);
    if (!error.empty())
        return Failure{std::move(error)};
    return message;
}
