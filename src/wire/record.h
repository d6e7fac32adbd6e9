#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class Record;
using Byte = std::int8_t;
using Short = std::int16_t;
using Integer = std::int32_t;
using Long = std::int64_t;

// Typed values under short keys: the unit in which messages travel. Keeps the order in which keys were set.
class Record {
public:
    using Value = std::variant<Byte, Short, Integer, Long, bool, std::string, Record, std::vector<Byte>, std::vector<Short>,
        std::vector<Integer>, std::vector<Long>, std::vector<Record>, std::vector<std::string>>;
    struct Entry;

    void set(std::string_view key, Value value);
    const Value* find(std::string_view key) const;
    bool has(std::string_view key) const { return find(key) != nullptr; }
    void remove(std::string_view key);
    const std::vector<Entry>& entries() const { return m_entries; }

private:
    std::vector<Entry> m_entries;
};
struct Record::Entry {
    std::string key;
    Value value;
};
