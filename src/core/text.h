#pragma once
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// All texts are UTF-8.

// Takes the first character off a text that is not empty. A broken one gives U+FFFD and costs one byte.
char32_t takeCharacter(std::string_view& text);
void appendCharacter(std::string& text, char32_t character);

// For what is written in Latin, Greek and Cyrillic letters; the language matters for the Turkish "i".
std::string upperCase(std::string_view text, std::string_view language);
inline constexpr std::string_view BRAND_LETTERS = "en"; // the language of names that look alike everywhere: of apps, of casinos

std::string lowerCase(std::string_view text); // of English letters alone: for names of files, not for people

// "Ann S."; a first name longer than `longest` characters is cut, and the last one left out.
std::string shortName(std::string_view first, std::string_view last, std::size_t longest = 10);

// Of "John Ronald Smith", "John" and "Smith". Who has but one name has no last name.
std::string_view firstNameOf(std::string_view fullName);
std::string_view lastNameOf(std::string_view fullName);

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);
std::string hexadecimal(std::span<const std::byte> bytes); // two lower-case digits for each

// The items of "en-us, en_gb": commas and white space part them.
std::vector<std::string> splitList(std::string_view text);

// Puts values in for names in braces, or between other marks. What has none stays as written, and a value is not searched for
// more.
using FindValue = std::function<std::optional<std::string>(std::string_view name)>;
std::string fillPlaceholders(
    std::string_view text, const FindValue& find, std::string_view opening = "{", std::string_view closing = "}");
