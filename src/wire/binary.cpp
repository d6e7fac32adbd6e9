#include "wire/binary.h"
#include "wire/record_entry.h"
#include <algorithm>

namespace {
// The kinds on the wire follow the alternatives of Record::Value: single ones from 1, lists from 17.
constexpr int kindOf(std::size_t index)
{
    constexpr std::size_t FirstList = 8; // the index of std::vector<Byte>
    return static_cast<int>(index < FirstList ? index + 1 : index - FirstList + 17);
}

// Texts and records take much more memory than bytes on the wire. A false size must not reserve more than this.
constexpr std::size_t MAX_RESERVED = 64;
}

void BinaryWriter::value(std::string_view text)
{
    count(text.size());
    m_bytes.append(text);
}

void BinaryWriter::value(const Record& record)
{
    count(record.entries().size());
    for (const auto& entry : record.entries()) {
        value(std::string_view(entry.key));
        number(static_cast<Byte>(kindOf(entry.value.index())));
        std::visit([this](const auto& held) { value(held); }, entry.value);
    }
}

void BinaryReader::fail(std::string_view why)
{
    if (m_error.empty())
        m_error = why;
    m_rest = {};
}

std::string_view BinaryReader::take(std::size_t size)
{
    if (size > m_rest.size()) {
        fail("ends too early");
        return {};
    }
    const auto taken = m_rest.substr(0, size);
    m_rest.remove_prefix(size);
    return taken;
}

std::size_t BinaryReader::count(std::size_t bytesEach)
{
    const auto result = number<std::uint32_t>();
    if (result <= m_rest.size() / bytesEach)
        return result;
    fail("a count or length beyond the end");
    return 0;
}

template <class Element> std::vector<Element> BinaryReader::list()
{
    constexpr bool IsNumber = std::is_arithmetic_v<Element>;
    const auto size = count(IsNumber ? sizeof(Element) : 4); // an empty text or record still takes 4 bytes
    std::vector<Element> elements;
    elements.reserve(IsNumber ? size : std::min(size, MAX_RESERVED));
    for (std::size_t i = 0; i < size && m_error.empty(); ++i)
        elements.push_back(value<Element>());
    return elements;
}

Record BinaryReader::record()
{
    Record result;
    if (m_depth == MAX_DEPTH) {
        fail("nested too deep");
        return result;
    }
    ++m_depth;
    const auto size = count(6); // the shortest entry: an empty key, the kind and one byte
    result.reserve(std::min(size, MAX_RESERVED));
    for (std::size_t i = 0; i < size && m_error.empty(); ++i) {
        const auto key = take(count(1));
        const auto kind = number<Byte>();
        readInto(result.add(key), kind);
    }
    --m_depth;
    return result;
}

template <std::size_t Index> void BinaryReader::readInto(Record::Value& place, int kind)
{
    if constexpr (Index == std::variant_size_v<Record::Value>)
        fail("unknown kind of value");
    else if (kind == kindOf(Index))
        place.emplace<Index>(value<std::variant_alternative_t<Index, Record::Value>>());
    else
        readInto<Index + 1>(place, kind);
}
