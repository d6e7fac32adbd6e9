#include "shelf/core/properties.h"
#include "core/text.h"

namespace {
constexpr std::string_view BLANKS = " \t";

std::string_view trimmedStart(std::string_view text)
{
    return text.substr(std::min(text.find_first_not_of(BLANKS), text.size()));
}

std::size_t findSeparator(std::string_view line)
{
    for (std::size_t i = 0; i < line.size(); ++i)
        if (line[i] == '\'')
            ++i;
        else if (line[i] == ':' || line[i] == '=')
            return i;
    return line.size();
}

struct Tag {
    std::size_t begin, end; // with its brackets
};
std::optional<Tag> findTag(std::string_view text, std::size_t from)
{
    constexpr std::string_view NameLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    for (auto begin = text.find('[', from); begin != text.npos; begin = text.find('[', begin + 1)) {
        const auto end = text.find_first_not_of(NameLetters, begin + 1);
        if (end != text.npos && text[end] == ']' && end > begin + 1)
            return Tag{begin, end + 1};
    }
    return std::nullopt;
}
}

TextParser::TextParser(std::string_view text)
    : m_text(text)
{
    const auto plain = replaceAll(replaceAll(text, "\r\n", "\n"), "\r", "\n");
    for (std::size_t begin = 0; begin <= plain.size();) {
        const auto end = std::min(plain.find('\n', begin), plain.size());
        m_lines.push_back(plain.substr(begin, end - begin));
        begin = end + 1;
    }
}

Properties::Properties(std::string_view text)
{
    std::optional<std::string> key; // of a value that goes on
    std::string value;
    const auto store = [&] {
        m_values[*key] = replaceAll(value, "\\n", "\n");
        key.reset();
    };
    for (const auto& line : TextParser(text).lines()) {
        if (line.empty() || line[0] == '#' || line[0] == '!')
            continue;
        if (key) {
            value += line;
        } else {
            const auto separator = findSeparator(line);
            key = line.substr(0, separator);
            // The blanks behind a key do not belong to it. A key of nothing but blanks keeps its first blank.
            while (key->size() > 1 && BLANKS.find(key->back()) != BLANKS.npos)
                key->pop_back();
            value = line.substr(std::min(separator + 1, line.size()));
        }
        value = trimmedStart(value);
        if (value.ends_with('\\'))
            value.pop_back();
        else
            store();
    }
    if (key)
        store();
}

std::optional<std::string> Properties::valueFor(std::string_view key) const
{
    const auto value = m_values.find(key);
    return value == m_values.end() ? std::nullopt : std::optional(value->second);
}

Result<IniProperties> IniProperties::parse(std::string_view text)
{
    IniProperties result;
    for (auto tag = findTag(text, 0); tag;) {
        const auto next = findTag(text, tag->end);
        const auto name = lowerCase(text.substr(tag->begin + 1, tag->end - tag->begin - 2));
        const Properties body(text.substr(tag->end, next ? next->begin - tag->end : text.npos));
        if (result.m_global) {
            result.m_sections.insert_or_assign(name, body);
            result.m_names.push_back(name);
        } else if (name == GLOBAL) {
            result.m_global = body;
        } else {
            return Failure{"The first section of the INI file should always be [GLOBAL]."};
        }
        tag = next;
    }
    return result;
}

std::optional<std::string> IniProperties::valueFor(std::string_view key) const
{
    const auto name = lowerCase(activeSection);
    const auto section = m_sections.find(name);
    if (name != GLOBAL && section != m_sections.end())
        if (auto value = section->second.valueFor(key); value && !value->empty())
            return value;
    return m_global ? m_global->valueFor(key) : std::nullopt;
}
