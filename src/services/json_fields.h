#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string_view>
#include <tuple>

// A record of the web services is a plain struct with one list of its members, which toJson and fromJson walk:
//
//     struct RouterReply {
//         std::string host;
//         template <class M = RouterReply> static constexpr auto fields() { return std::tuple{field("host", &M::host)}; }
//     };
//
// Members are texts, numbers, flags, other records, lists and std::optional of these. Reading never fails: what is
// missing or makes no sense leaves its member as it was. Who does either includes json_records.h; records do without.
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

template <class Record> Json toJson(const Record& record);
template <class Record> void fromJson(const Json& json, Record& record);
namespace jsonFields {
template <class Value> void read(const Json& json, Value& value);
}
