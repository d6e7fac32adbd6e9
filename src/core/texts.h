#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The values of a text's placeholders (see Placeholder), written as the player shall see them.
using TextValues = std::vector<std::pair<std::string, std::string>>;

struct FormattedText {
    struct Run {
        std::optional<std::uint32_t> colour; // none means the label's own colour
        std::size_t begin, end; // in bytes
    };
    std::string text;
    // The runs follow each other without a gap. Text before the first one has the label's own colour.
    std::vector<Run> runs = {};
};

// Holds every text that the player sees, in his language, by its key (text_keys.h). Beside placeholders, a text may hold
// {plural:COUNT,key for one,key for others}, {applyFormat:NAME}, which sets the format of everything after it, and
// {numFormat:NUMBER,true if grouped,digits after the point,x}, also called moneyFormat. The last argument may be anything, but
// without it there are no digits after the point, as texts of the service may expect.
class Texts {
public:
    void setLanguage(std::string language) { m_language = std::move(language); }
    const std::string& language() const { return m_language; }
    void set(std::string_view key, std::string_view text); // "\n" and "+n" in `text` stand for a line feed
    void setFormat(std::string_view name, std::optional<std::uint32_t> colour);

    // Returns the key itself if it has no text, or an empty one.
    std::string get(std::string_view key, const TextValues& values = {}) const { return getFormatted(key, values).text; }
    FormattedText getFormatted(std::string_view key, const TextValues& values = {}) const;

private:
    struct Filling;
    std::string_view find(std::string_view key) const;
    void fill(std::string_view text, Filling& filling) const;
    void call(std::string_view function, std::string_view arguments, Filling& filling) const;

    std::string m_language = "en";
    std::map<std::string, std::string, std::less<>> m_texts;
    std::map<std::string, std::optional<std::uint32_t>, std::less<>> m_formats;
};
