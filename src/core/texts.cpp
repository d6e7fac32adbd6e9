#include "core/texts.h"
#include "core/log.h"
#include "core/text.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {
const Logger& log()
{
    static const Logger logger("Texts");
    return logger;
}

std::vector<std::string> splitArguments(std::string_view text)
{
    std::vector<std::string> arguments(1);
    for (const char c : text) {
        if (c == ',')
            arguments.emplace_back();
        else if (std::string_view(" \t\r\n").find(c) == std::string_view::npos)
            arguments.back() += c;
    }
    return arguments;
}

// Returns the whole part of a number. A text that is no plain number, such as "1,000", gives 0.
std::int64_t wholeNumber(const std::string& text)
{
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    const bool isNumber = !text.empty() && *end == 0 && std::abs(number) < 1e18; // a larger one may not fit
    return isNumber ? static_cast<std::int64_t>(number) : 0;
}

std::string formatNumber(std::int64_t number, bool isGrouped, int digits, std::string_view language)
{
    struct Signs {
        std::string_view language, group, point;
    };
    static constexpr Signs Known[]{
        {"en", ",", "."}, {"zh", ",", "."}, {"tl", ",", "."}, {"fr", "\u202F", ","}, {"cs", "\u00A0", ","}};
    const auto* signs
        = std::find_if(std::begin(Known), std::end(Known), [&](const auto& one) { return one.language == language; });
    const auto [_, group, point] = signs == std::end(Known) ? Signs{"", ".", ","} : *signs;
    auto text = std::to_string(number);
    const std::size_t first = number < 0 ? 1 : 0;
    if (isGrouped)
        for (auto place = text.size(); place > first + 3;)
            text.insert(place -= 3, group);
    if (digits > 0)
        text.append(point).append(std::size_t(digits), '0'); // the number is whole
    return text;
}
}

struct Texts::Filling {
    std::string_view key;
    const TextValues& values;
    FormattedText result = {};
    int pluralsLeft = 100; // stops a text that includes itself

    std::string valueOf(std::string_view name) const
    {
        const auto found = std::find_if(values.begin(), values.end(), [&](const auto& value) { return value.first == name; });
        return found == values.end() ? std::string(name) : found->second;
    }
};

void Texts::setFormat(std::string_view name, std::optional<std::uint32_t> colour)
{
    m_formats[std::string(name)] = colour;
}

void Texts::set(std::string_view key, std::string_view text)
{
    m_texts[std::string(key)] = replaceAll(replaceAll(text, "\\n", "\n"), "+n", "\n");
}

std::string_view Texts::find(std::string_view key) const
{
    const auto found = m_texts.find(key);
    return found == m_texts.end() || found->second.empty() ? key : found->second;
}

FormattedText Texts::getFormatted(std::string_view key, const TextValues& values) const
{
    Filling filling{key, values};
    fill(find(key), filling);
    auto& [text, runs] = filling.result;
    for (std::size_t i = 0; i < runs.size(); ++i)
        runs[i].end = i + 1 < runs.size() ? runs[i + 1].begin : text.size();
    return std::move(filling.result);
}

// Placeholders are replaced in the text and in texts that `plural` includes, but not inside values.
void Texts::fill(std::string_view text, Filling& filling) const
{
    while (!text.empty()) {
        const auto open = text.find('{');
        const auto close = open == text.npos ? open : text.find('}', open);
        if (close == text.npos) {
            filling.result.text += text;
            return;
        }
        filling.result.text += text.substr(0, open);
        // A second "{" before the "}" does not count.
        const auto inner = replaceAll(text.substr(open + 1, close - open - 1), "{", "");
        text.remove_prefix(close + 1);
        if (const auto colon = inner.find(':'); colon != inner.npos)
            call(std::string_view(inner).substr(0, colon), std::string_view(inner).substr(colon + 1), filling);
        else
            filling.result.text += close == open + 1 ? "{}" : filling.valueOf(inner);
    }
}

void Texts::call(std::string_view function, std::string_view argumentText, Filling& filling) const
{
    auto arguments = splitArguments(argumentText.substr(0, argumentText.find(':'))); // a second colon ends them
    const bool isNumber = function == "numFormat" || function == "moneyFormat";
    const std::size_t needed = function == "plural" ? 3 : isNumber ? 2 : 1;
    if (arguments.size() < needed)
        log().error("bad call to {function}() args:{args}", {{"function", function}, {"args", argumentText}});
    const auto given = arguments.size();
    arguments.resize(std::max<std::size_t>(given, 4)); // missing ones are empty

    auto& [text, runs] = filling.result;
    if (function == "plural") {
        const auto& key = arguments[wholeNumber(filling.valueOf(arguments[0])) == 1 ? 1 : 2];
        if (filling.pluralsLeft-- > 0)
            fill(find(key), filling);
    } else if (isNumber) {
        const bool hasLast = given >= 4; // without it there are no digits after the point
        const auto digits = hasLast ? std::clamp<std::int64_t>(wholeNumber(arguments[2]), 0, 9) : 0;
        text += formatNumber(wholeNumber(filling.valueOf(arguments[0])), arguments[1] == "true", int(digits), m_language);
    } else if (function == "applyFormat") {
        const auto format = m_formats.find(arguments[0]);
        if (format == m_formats.end())
            log().error(
                "Localization applyFormat function was applied but the format was not found! Format name: {name}. Tag: {tag}",
                {{"name", arguments[0]}, {"tag", filling.key}});
        // getFormatted() sets the end of the run.
        runs.push_back({format == m_formats.end() ? std::nullopt : format->second, text.size(), text.size()});
    } else {
        log().error("no text function {name} for {key}", {{"name", function}, {"key", filling.key}});
    }
}
