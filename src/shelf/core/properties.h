#pragma once
#include "core/result.h"
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A text and its lines, whichever line ends it has.
class TextParser {
public:
    explicit TextParser(std::string_view text);
    const std::string& text() const { return m_text; }
    std::vector<std::string> lines() const { return m_lines; }

private:
    std::string m_text;
    std::vector<std::string> m_lines;
};

// "key = value" or "key: value", a line each. Lines that begin with "#" or "!" are comments, a backslash at the end goes on
// with the next line, and "\n" is a line feed. A ":" or "=" after a single quote does not end the key, and the quote stays in it.
class Properties {
public:
    explicit Properties(std::string_view text);
    std::optional<std::string> valueFor(std::string_view key) const;
    std::map<std::string, std::string, std::less<>> all() const { return m_values; }

private:
    std::map<std::string, std::string, std::less<>> m_values;
};

// A text of sections: each begins with "[name]" and goes on like a Properties. The first section is [GLOBAL], whose values
// count where the active section has none. Capital and small letters in the name of a section are the same.
class IniProperties {
public:
    static constexpr std::string_view GLOBAL = "global";
    static Result<IniProperties> parse(std::string_view text);

    std::optional<std::string> valueFor(std::string_view key) const;
    const std::vector<std::string>& availableSections() const { return m_names; }

    std::string activeSection{GLOBAL}; // one that is missing has only the global values

private:
    std::optional<Properties> m_global; // none: the text has no sections
    std::map<std::string, Properties, std::less<>> m_sections;
    std::vector<std::string> m_names{std::string(GLOBAL)};
};
