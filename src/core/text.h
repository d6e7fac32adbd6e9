#pragma once
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// All texts are UTF-8.

// Removes the first character from a text that is not empty, and returns it. A broken character gives U+FFFD and loses only
// its first byte.
char32_t takeCharacter(std::string_view& text);
void appendCharacter(std::string& text, char32_t character);

// Changes Latin, Greek and Cyrillic letters. The language matters for the Turkish "i".
std::string upperCase(std::string_view text, std::string_view language);
// Names of apps and casinos look alike in all languages, so upperCase() gets this language for them.
inline constexpr std::string_view BRAND_LETTERS = "en";

std::string lowerCase(std::string_view text); // changes only English letters: for names of files, not of people

// Returns a name such as "Ann S.". A first name longer than `longest` characters is cut, and the last name is then left out.
std::string shortName(std::string_view first, std::string_view last, std::size_t longest = 10);

// "John Ronald Smith" gives "John" and "Smith". A person with only one name has no last name.
std::string_view firstNameOf(std::string_view fullName);
std::string_view lastNameOf(std::string_view fullName);

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);
std::string hexadecimal(std::span<const std::byte> bytes); // two lower-case digits for each byte

// Splits a text such as "en-us, en_gb" at commas and white space.
std::vector<std::string> splitList(std::string_view text);

// Replaces names in braces, or between other marks, with their values. A name without a value stays as it is written, and
// names inside a value are not replaced.
using FindValue = std::function<std::optional<std::string>(std::string_view name)>;
std::string fillPlaceholders(
    std::string_view text, const FindValue& find, std::string_view opening = "{", std::string_view closing = "}");
