#pragma once
#include "core/result.h"
#include "wire/jagged.h"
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
//         std::optional<std::vector<int>> gaffe; // the cards that a developer wants
//         template <class M = DealRequest> static constexpr auto fields()
//         {
//             return std::tuple{
//                 required<Short>("D", &M::gameId), required<Long>("T", &M::bet), optional<Shorts>("U", &M::gaffe)};
//         }
//     };
//
// `fields` is a template, so that it is compiled only in files that encode or decode the message.
//
// `Short`, `Long` and `Shorts` are the kinds of these fields on the wire. An integer is written in exactly that width, and
// read from any. A member may be another message or a list of them (Record, Records), lists of integers within a list (see
// jagged.h), an enum, or a std::optional of all these. An enum travels as text if namesOf(Enum) returns the names of its
// values; an unknown name is read as the first value.
//
// One entry that does not decode spoils the whole list, unless the entries' type says
// `static constexpr bool LEFT_OUT_IF_BROKEN = true`: then only that entry is left out, with a warning.
//
// A std::optional without a value is never written, not even if its field is required.
enum class Presence {
    Required, // always written; a record without it does not decode
    AlwaysWritten, // but where it is missing, the member keeps its default
    Optional, // written unless the member has its default; where it is missing, the member keeps its default
    AlsoReadFrom // a second key for a member, never written. If both keys are there, the later field in the list counts
};

template <class Wire, class Message, class Member> struct Field {
    using Kind = Wire; // for tests, which list the fields of all messages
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
constexpr Field<Wire, Message, Member> alwaysWritten(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::AlwaysWritten};
}
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> optional(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::Optional};
}
template <class Wire, class Message, class Member>
constexpr Field<Wire, Message, Member> alsoReadFrom(std::string_view key, Member Message::*member)
{
    return {key, member, Presence::AlsoReadFrom};
}

// In some messages, the value of one field decides which other fields follow. Each such set of fields is a struct of its own, and
// the message has a std::variant of all these structs, which begins with NoFields. chosenFields() and chosenRecord() put that
// variant into the list of fields: `member` is the variant, and `index` is a function of the message. It looks at the fields that
// stand before the variant, and returns which struct to use. An index that the variant does not have means NoFields.
struct NoFields {
    static constexpr auto fields() { return std::tuple{}; }
};

// These fields stand among the message's others.
template <class Message, class Variant> struct ChosenFields {
    Variant Message::*member;
    std::size_t (Message::*index)() const;
    // These are for tests, which list the fields of all messages.
    using Kind = Record;
    static constexpr std::string_view key{}; // each of the chosen fields has its own
    static constexpr auto presence = Presence::AlwaysWritten;
};
template <class Message, class Variant>
constexpr ChosenFields<Message, Variant> chosenFields(Variant Message::*member, std::size_t (Message::*index)() const)
{
    return {member, index};
}

// These fields stand in a record of their own.
template <class Message, class Variant> struct ChosenRecord {
    std::string_view key;
    ChosenFields<Message, Variant> fields;
    using Kind = Record; // for tests, like `presence`
    static constexpr auto presence = Presence::AlwaysWritten;
};
template <class Message, class Variant>
constexpr ChosenRecord<Message, Variant> chosenRecord(
    std::string_view key, Variant Message::*member, std::size_t (Message::*index)() const)
{
    return {key, {member, index}};
}

template <class Message> Record encode(const Message& message);
template <class Message> Result<Message> decode(const Record& record); // an error names the key

namespace wire {
template <class Message> void readFields(const Record& record, Message& message, std::string& error);
template <class Message> void writeFields(const Message& message, Record& record);

template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;
template <class T> constexpr bool isJagged = false;
template <class T> constexpr bool isJagged<std::vector<std::vector<T>>> = true;
template <class T> constexpr bool isInteger = std::is_integral_v<T> && !std::is_same_v<T, bool>;

template <class T>
concept HasNames = requires(T value)
{
    namesOf(value);
};
template <class T>
concept HasFields = requires
{
    T::fields();
};
template <class T>
concept IsLeftOutIfBroken = requires
{
    T::LEFT_OUT_IF_BROKEN;
};
void leaveOut(std::string& error); // logs why an entry is left out, and clears the error

template <class Wire, class Member> Wire toWire(const Member& member)
{
    if constexpr (std::is_same_v<Wire, Member>) {
        return member;
    } else if constexpr (isJagged<Member>) {
        return toJagged<Wire>(member);
    } else if constexpr (isList<Wire>) {
        Wire list;
        list.reserve(member.size());
        for (const auto& element : member)
            list.push_back(toWire<typename Wire::value_type>(element));
        return list;
    } else if constexpr (std::is_same_v<Wire, Record>) {
        return encode(member);
    } else if constexpr (std::is_same_v<Wire, std::string>) {
        return std::string(namesOf(member)[static_cast<std::size_t>(member)]);
    } else {
        // The member may hold a number too large for this kind: then the nearest one that fits is written.
        using Limits = std::numeric_limits<Wire>;
        return static_cast<Wire>(std::clamp<std::int64_t>(static_cast<std::int64_t>(member), Limits::min(), Limits::max()));
    }
}

// Whether a member can take a value of this kind.
template <class From, class Member> constexpr bool isReadable()
{
    if constexpr (std::is_same_v<From, Member>)
        return true;
    else if constexpr (isJagged<Member>)
        return std::is_same_v<From, std::vector<Byte>> || std::is_same_v<From, Integers>;
    else if constexpr (isList<From> && isList<Member>)
        return isReadable<typename From::value_type, typename Member::value_type>();
    else if constexpr (std::is_same_v<From, std::string>)
        return HasNames<Member>;
    else if constexpr (std::is_same_v<From, Record>)
        return HasFields<Member>;
    else
        return isInteger<From> && (isInteger<Member> || (std::is_enum_v<Member> && !HasNames<Member>));
}

// Says in `error` what is wrong with the value.
template <class From, class Member> void fromWire(const From& value, Member& member, std::string& error)
{
    if constexpr (std::is_same_v<From, Member>) {
        member = value;
    } else if constexpr (isJagged<Member>) {
        if (!parseJagged(value, member))
            error = "a list that ends too early";
    } else if constexpr (isList<From>) {
        member.clear();
        // A member takes much more memory than its entry, and a broken entry may end a long list early: reserve little.
        member.reserve(std::min<std::size_t>(value.size(), 64));
        for (const auto& element : value) {
            fromWire(element, member.emplace_back(), error);
            if (error.empty())
                continue;
            if constexpr (!IsLeftOutIfBroken<typename Member::value_type>)
                return;
            member.pop_back();
            leaveOut(error);
        }
    } else if constexpr (std::is_same_v<From, std::string>) {
        constexpr auto Names = namesOf(Member{});
        const auto found = std::find(Names.begin(), Names.end(), value);
        member = static_cast<Member>(found == Names.end() ? 0 : found - Names.begin());
    } else if constexpr (std::is_same_v<From, Record>) {
        readFields(value, member, error);
    } else if constexpr (std::is_enum_v<Member>) {
        std::underlying_type_t<Member> number{};
        fromWire(value, number, error);
        member = static_cast<Member>(number);
    } else {
        member = static_cast<Member>(value);
        if (member != value)
            error = "number too large";
    }
}
template <class Member, class... Kinds> void fromValue(const std::variant<Kinds...>& value, Member& member, std::string& error)
{
    const auto readAs = [&]<class From>(std::type_identity<From>) {
        if constexpr (isReadable<From, Member>()) {
            const auto* held = std::get_if<From>(&value);
            if (held)
                fromWire(*held, member, error);
            return held != nullptr;
        }
        return false;
    };
    if (!(readAs(std::type_identity<Kinds>{}) || ...))
        error = "wrong kind";
}

template <class Member> bool isDefault(const Member& member, const Member& initial)
{
    if constexpr (isList<Member>)
        return member.empty(); // no list has entries by default
    else if constexpr (requires { member == initial; })
        return member == initial;
    else
        return false; // a struct that cannot be compared is always written
}
template <class Message> const Message& defaults()
{
    static const Message message{};
    return message;
}

// writeMember() and readMember() exist once for each type of member, not for each message. Otherwise they would be most of the
// client's code.
template <class Wire, class Member>
void writeMember(Record& record, std::string_view key, Presence presence, const Member& member, const Member& initial)
{
    if (presence == Presence::AlsoReadFrom)
        return;
    if constexpr (isOptional<Member>) {
        if (member)
            record.add(key, toWire<Wire>(*member));
    } else if (presence != Presence::Optional || !isDefault(member, initial)) {
        record.add(key, toWire<Wire>(member));
    }
}

// Returns null if there is nothing to read: the key is missing, which is an error if it is required, or there was an error
// before.
const Record::Value* toRead(const Record& record, std::string_view key, Presence presence, std::string& error);
void addKey(std::string& error, std::string_view key);

template <class Member>
void readMember(const Record& record, std::string_view key, Presence presence, Member& member, std::string& error)
{
    const auto* value = toRead(record, key, presence, error);
    if (!value)
        return;
    if constexpr (isOptional<Member>)
        fromValue(*value, member.emplace(), error);
    else
        fromValue(*value, member, error);
    if (!error.empty())
        addKey(error, key);
}

// `Message` is the class that declares the member. std::type_identity_t lets `message` be of a class derived from it.
template <class Wire, class Message, class Member>
void write(const Field<Wire, Message, Member>& field, const std::type_identity_t<Message>& message, Record& record)
{
    writeMember<Wire>(record, field.key, field.presence, message.*field.member, defaults<Message>().*field.member);
}
template <class Wire, class Message, class Member>
void read(
    const Field<Wire, Message, Member>& field, const Record& record, std::type_identity_t<Message>& message, std::string& error)
{
    readMember(record, field.key, field.presence, message.*field.member, error);
}

template <class Message, class Variant>
void write(const ChosenFields<Message, Variant>& chosen, const std::type_identity_t<Message>& message, Record& record)
{
    std::visit([&record](const auto& held) { writeFields(held, record); }, message.*chosen.member);
}
template <class Message, class Variant>
void write(const ChosenRecord<Message, Variant>& chosen, const std::type_identity_t<Message>& message, Record& record)
{
    Record own;
    write(chosen.fields, message, own);
    record.add(chosen.key, std::move(own));
}

// Makes the variant hold a new struct of the type with this index, or of the first type if there is no such index.
template <std::size_t Candidate = 0, class Variant> void setIndex(Variant& variant, std::size_t index)
{
    if constexpr (Candidate == std::variant_size_v<Variant>)
        variant.template emplace<0>();
    else if (index == Candidate)
        variant.template emplace<Candidate>();
    else
        setIndex<Candidate + 1>(variant, index);
}
template <class Message, class Variant>
void read(const ChosenFields<Message, Variant>& chosen, const Record& record, std::type_identity_t<Message>& message,
    std::string& error)
{
    auto& variant = message.*chosen.member;
    setIndex(variant, (message.*chosen.index)());
    std::visit([&](auto& held) { readFields(record, held, error); }, variant);
}
template <class Message, class Variant>
void read(const ChosenRecord<Message, Variant>& chosen, const Record& record, std::type_identity_t<Message>& message,
    std::string& error)
{
    const auto* value = record.find(chosen.key);
    const auto* own = value ? std::get_if<Record>(value) : nullptr;
    const Record none;
    read(chosen.fields, own ? *own : none, message, error);
}
}

template <class Message> void wire::writeFields(const Message& message, Record& record)
{
    std::apply([&]([[maybe_unused]] const auto&... field) { (write(field, message, record), ...); }, Message::fields());
}

template <class Message> Record encode(const Message& message)
{
    Record record;
    record.reserve(std::tuple_size_v<decltype(Message::fields())>);
    wire::writeFields(message, record);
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
