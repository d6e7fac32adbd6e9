#include "wire/record_entry.h"

Record::Record() = default;
Record::Record(const Record& other) = default;
Record::Record(Record&& other) noexcept = default;
Record& Record::operator=(const Record& other) = default;
Record& Record::operator=(Record&& other) noexcept = default;
Record::~Record() = default;

void Record::set(std::string_view key, Value value)
{
    for (auto& entry : m_entries)
        if (entry.key == key) {
            entry.value = std::move(value);
            return;
        }
    add(key, std::move(value));
}

void Record::add(std::string_view key, Value value)
{
    add(key) = std::move(value);
}
Record::Value& Record::add(std::string_view key)
{
    auto& entry = m_entries.emplace_back();
    entry.key = key;
    return entry.value;
}

const Record::Value* Record::find(std::string_view key) const
{
    for (const auto& entry : m_entries)
        if (entry.key == key)
            return &entry.value;
    return nullptr;
}

void Record::remove(std::string_view key)
{
    std::erase_if(m_entries, [key](const Entry& entry) { return entry.key == key; });
}

void Record::reserve(std::size_t count)
{
    m_entries.reserve(count);
}

bool operator==(const Record& a, const Record& b)
{
    return a.m_entries == b.m_entries;
}
