#include "wire/binary.h"
#include <algorithm>

namespace {
constexpr std::size_t SingleKinds = 7; // kinds 1 to 7; the list of a kind is 16 higher
constexpr int FirstList = 17;

int kindOf(const Record::Value& value)
{
    const auto index = value.index();
    return static_cast<int>(index < SingleKinds ? index + 1 : index - SingleKinds + FirstList);
}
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
        number(static_cast<Byte>(kindOf(entry.value)));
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
    constexpr bool isNumber = std::is_arithmetic_v<Element>;
    const auto size = count(isNumber ? sizeof(Element) : 4);
    std::vector<Element> elements;
    elements.reserve(isNumber ? size : std::min<std::size_t>(size, 64)); // others take more memory than bytes
    for (std::size_t i = 0; i < size && m_error.empty(); ++i)
        elements.push_back(value<Element>());
    return elements;
}

Record BinaryReader::record()
{
    Record result;
    if (m_depth == MaxDepth) {
        fail("nested too deep");
        return result;
    }
    ++m_depth;
    const auto size = count(6); // an empty key, the kind and one byte
    result.reserve(std::min<std::size_t>(size, 64));
    for (std::size_t i = 0; i < size && m_error.empty(); ++i) {
        const auto key = take(count(1));
        const auto kind = number<Byte>();
        result.add(key, valueOf(kind));
    }
    --m_depth;
    return result;
}

Record::Value BinaryReader::valueOf(int kind)
{
    switch (kind) {
    case 1:
        return value<Byte>();
    case 2:
        return value<Short>();
    case 3:
        return value<Integer>();
    case 4:
        return value<Long>();
    case 5:
        return value<bool>();
    case 6:
        return value<std::string>();
    case 7:
        return record();
    case 17:
        return list<Byte>();
    case 18:
        return list<Short>();
    case 19:
        return list<Integer>();
    case 20:
        return list<Long>();
    case 21:
        return list<bool>();
    case 22:
        return list<std::string>();
    case 23:
        return list<Record>();
    default:
        fail("unknown kind of value");
        return Byte{};
    }
}
