#include "core/text.h"
#include <array>
#include <doctest/doctest.h>

TEST_CASE("core: upper case holds for the languages of the game and the names of players")
{
    const struct {
        const char *text, *language, *upper;
    } cases[]{
        {"Straße, façade", "de", "STRASSE, FAÇADE"},
        {"ışık için", "tr", "IŞIK İÇİN"},
        {"ışık için", "en", "IŞIK IÇIN"},
        {"příliš žluťoučký kůň úpěl ďábelské ódy", "cs", "PŘÍLIŠ ŽLUŤOUČKÝ KŮŇ ÚPĚL ĎÁBELSKÉ ÓDY"},
        {"ação ñandú œuvre ÿ ÷", "pt", "AÇÃO ÑANDÚ ŒUVRE Ÿ ÷"},
        {"Юлия Ёлкина, Ελένη Μαρής, Nguyễn Phương", "en", "ЮЛИЯ ЁЛКИНА, ΕΛΈΝΗ ΜΑΡΉΣ, NGUYỄN PHƯƠNG"},
        {"视频扑克 ♠ 🂡", "zh", "视频扑克 ♠ 🂡"},
    };
    for (const auto& [text, language, upper] : cases)
        CHECK(upperCase(text, language) == upper);
}

TEST_CASE("core: broken UTF-8 is replaced byte by byte")
{
    for (std::string_view text :
        {"\xC3", "\xC0\x80", "\xE2\x82", "\xED\xA0\x80", "\xF5\x80\x80\x80", "\x80\xFF", "\xF0\x80\x80\x80"}) {
        std::string expected;
        for (std::size_t i = 0; i < text.size(); ++i)
            expected += "\uFFFD";
        CHECK(upperCase(text, "en") == expected);
    }
}

TEST_CASE("core: lists and replacements")
{
    CHECK(splitList(" en-us ,en_gb,, ") == std::vector<std::string>{"en-us", "en_gb"});
    CHECK(splitList("").empty());
    CHECK(replaceAll("a.b..c", ".", "..") == "a..b....c");
}

TEST_CASE("core: names are taken apart, and shortened for one line")
{
    for (const auto& [full, first, last] :
        {std::array{"John Ronald Smith", "John", "Smith"}, {"Cher", "Cher", ""}, {"", "", ""}}) {
        CHECK(firstNameOf(full) == first);
        CHECK(lastNameOf(full) == last);
    }
    CHECK(shortName("Alexandrina", "Smith") == "Alexandrin...");
    CHECK(shortName("Žofie", "Šimková") == "Žofie Š.");
    CHECK(shortName("Ann", "B") == "Ann B");
    CHECK(shortName("Ann", "") == "Ann");
    CHECK(shortName("Ann ", "Smith") == "Ann S.");
}
