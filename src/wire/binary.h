#pragma once
#include "wire/record.h"
#include <cstring>
#include <type_traits>

// Numbers are big-endian, lengths and counts take 4 bytes. A record is a count, then for each entry its key as text,
// a kind byte and the value.
class BinaryWriter {
public:
    // Appends to `bytes`.
    explicit BinaryWriter(std::string& bytes)
        : m_bytes(bytes)
    {
    }

    template <class Number> void number(Number value)
    {
        char bytes[sizeof value];
        for (auto i = sizeof value; i-- > 0; value = static_cast<Number>(value >> 8))
            bytes[i] = static_cast<char>(value);
        m_bytes.append(bytes, sizeof value);
    }
    void count(std::size_t value) { number(static_cast<std::uint32_t>(value)); }
    void value(Byte value_) { number(value_); }
    void value(Short value_) { number(value_); }
    void value(Integer value_) { number(value_); }
    void value(Long value_) { number(value_); }
    void value(double value_)
    {
        std::uint64_t bits = 0;
        std::memcpy(&bits, &value_, sizeof bits);
        number(bits);
    }
    void value(bool value_) { m_bytes += value_ ? '\1' : '\0'; }
    void value(std::string_view text);
    void value(const Record& record);
    template <class Element> void value(const std::vector<Element>& list)
    {
        count(list.size());
        for (const Element& element : list)
            value(element);
    }

private:
    std::string& m_bytes;
};

// Reads bytes that may be anything at all. After the first fault every further read gives an empty value, so it is enough to
// look for an error at the end.
class BinaryReader {
public:
    static constexpr int MAX_DEPTH = 16; // records within records, the outermost included

    explicit BinaryReader(std::string_view bytes)
        : m_rest(bytes)
    {
    }

    template <class Value> Value value()
    {
        if constexpr (std::is_same_v<Value, Record>)
            return record();
        else if constexpr (std::is_same_v<Value, std::string>)
            return std::string(take(count(1)));
        else if constexpr (std::is_same_v<Value, bool>)
            return number<Byte>() != 0;
        else if constexpr (std::is_same_v<Value, double>)
            return real();
        else if constexpr (std::is_integral_v<Value>)
            return number<Value>();
        else
            return list<typename Value::value_type>();
    }
    // True if every byte was read without a fault.
    bool isComplete() const { return m_error.empty() && m_rest.empty(); }
    std::string_view error() const { return m_error.empty() && !m_rest.empty() ? "bytes left over" : m_error; }

private:
    std::string_view take(std::size_t size);
    template <class Number> Number number()
    {
        std::make_unsigned_t<Number> result = 0;
        for (const char byte : take(sizeof result))
            result = static_cast<decltype(result)>(result << 8 | static_cast<unsigned char>(byte));
        return static_cast<Number>(result);
    }
    double real()
    {
        const auto bits = number<std::uint64_t>();
        double result = 0;
        std::memcpy(&result, &bits, sizeof result);
        return result;
    }
    // Reads how many things follow, each of at least `bytesEach` bytes. It fails and gives 0 if the rest is too short for them.
    std::size_t count(std::size_t bytesEach);
    Record record();
    template <std::size_t Index = 0> void readInto(Record::Value& place, int kind);
    template <class Element> std::vector<Element> list();
    void fail(std::string_view why);

    std::string_view m_rest, m_error;
    int m_depth = 0;
};
