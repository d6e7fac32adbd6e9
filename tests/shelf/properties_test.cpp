#include "shelf/core/properties.h"
#include <doctest/doctest.h>

TEST_CASE("shelf: lines of a settings text")
{
    const struct {
        const char *text, *key, *value; // the only value in the text
    } cases[]{
        {"key \t=  a = b ", "key", "a = b "},
        {"key: value", "key", "value"},
        {" key=1", " key", "1"},
        {"   ", " ", ""},
        {"=1", "", "1"},
        {"just words", "just words", ""},
        {"a':b'=c=1", "a':b'=c", "1"},
        {"# no=1\n #yes=1", " #yes", "1"},
        {"k=one \\\r\n\r\n! not this\r  two", "k", "one   two"},
        {"k=\\\n  two", "k", "two"},
        {"k=one\\", "k", "one"},
        {"k=a\\nb\\tc", "k", "a\nb\\tc"},
        {"k=1\nk=2", "k", "2"},
    };
    for (const auto& [text, key, value] : cases) {
        const Properties properties(text);
        CHECK(properties.all().size() == 1);
        CHECK(properties.valueFor(key) == value);
    }
    CHECK(!Properties("k=1").valueFor("K"));
    CHECK(TextParser("a\r\n\rb\n").lines() == std::vector<std::string>{"a", "", "b", ""});
}

TEST_CASE("shelf: the active section's values, and the global ones where it has none")
{
    auto ini = IniProperties::parse("dropped=1\n[GLOBAL]\na=1\nb=2\nc=[no tag]\n[Web-1]\na=3\nb=\n[global]\nb=9");
    REQUIRE(ini);
    CHECK(ini->availableSections() == std::vector<std::string>{"global", "web-1", "global"});
    const struct {
        const char *section, *key;
        std::optional<std::string> value;
    } cases[]{
        {"global", "a", "1"},
        {"Global", "b", "2"},
        {"WEB-1", "a", "3"},
        {"web-1", "b", "2"},
        {"web-1", "c", "[no tag]"},
        {"missing", "a", "1"},
        {"web-1", "dropped", std::nullopt},
    };
    for (const auto& [section, key, value] : cases) {
        ini->activeSection = section;
        CHECK(ini->valueFor(key) == value);
    }
    CHECK(IniProperties::parse("[web]\na=1\n[global]").error() == "The first section of the INI file should always be [GLOBAL].");
    CHECK(!IniProperties::parse("a=1").value().valueFor("a"));
}
