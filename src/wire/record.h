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
using Shorts = std::vector<Short>;
using Integers = std::vector<Integer>;
using Longs = std::vector<Long>;
using Records = std::vector<Record>;

// Holds typed values under short keys, in the order in which they were set. Messages travel as records.
class Record {
public:
    // The types have the order of their kinds on the wire: first single values, then lists of each type but double.
    using Value = std::variant<Byte, Short, Integer, Long, bool, std::string, Record, double, std::vector<Byte>, Shorts, Integers,
        Longs, std::vector<bool>, std::vector<std::string>, Records>;
    struct Entry;

    // These are compiled only in record.cpp: they are large, and nearly every file includes a message.
    Record();
    Record(const Record& other);
    Record(Record&& other) noexcept;
    Record& operator=(const Record& other);
    Record& operator=(Record&& other) noexcept;
    ~Record();

    void set(std::string_view key, Value value);
    // Adds a value without a search for the key, which must be new. If a key is there twice, find() gives the first value.
    void add(std::string_view key, Value value);
    Value& add(std::string_view key);
    const Value* find(std::string_view key) const;
    bool has(std::string_view key) const { return find(key) != nullptr; }
    void remove(std::string_view key);
    const std::vector<Entry>& entries() const { return m_entries; }
    void reserve(std::size_t count);

    friend bool operator==(const Record& a, const Record& b);

private:
    std::vector<Entry> m_entries;
};
