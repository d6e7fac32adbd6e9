#include "core/texts.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

TEST_CASE("core: placeholders and functions of a text")
{
    Texts texts;
    texts.set("One", "{COUNT} card");
    texts.set("Many", "{COUNT} cards, {WHO}");
    texts.set("Endless", "x{plural:1,Endless,Endless}");
    const struct {
        const char *text, *shown;
    } cases[]{
        {"bet {BET}, {UNKNOWN}", "bet 5, UNKNOWN"},
        {"{} } {B{ET} {BET", "{} } 5 {BET"},
        {"{WHO}", "{WHO}{BET}"}, // a value is not searched
        {"{plural:COUNT, One, Many}", "1.9 card"},
        {"{plural:BET,One,Many}!", "1.9 cards, {WHO}{BET}!"},
        {"{plural:GROUPED,One,None}{plural:UNSET,One,None}", "NoneNone"},
        {"{numFormat:1234567,true} {numFormat:-1234.9,no} {numFormat:5,true,2} {moneyFormat:5,true,2,x}",
            "1,234,567 -1234 5 5.00"},
        {"line\\nline+nline+N", "line\nline\nline+N"},
        {"", "Key"},
    };
    const TextValues values{{"BET", "5"}, {"COUNT", "1.9"}, {"WHO", "{WHO}{BET}"}, {"GROUPED", "1,000"}};
    for (const auto& [text, shown] : cases) {
        texts.set("Key", text);
        CHECK(texts.get("Key", values) == shown);
    }
    CHECK(texts.get("Endless") == std::string(101, 'x'));
    texts.setLanguage("de");
    texts.set("Key", "{numFormat:-1234567,true,2,x}");
    CHECK(texts.get("Key") == "-1.234.567,00");

    const ExpectedLog unknown("no text function  plural"), tooFew("bad call to plural() args:COUNT,One");
    texts.set("Key", "{ plural:COUNT,One,Many}{plural:COUNT,One}");
    CHECK(texts.get("Key", values) == "1.9 card");
}

TEST_CASE("core: formats of a text follow each other without a gap")
{
    Texts texts;
    texts.setFormat("Highlight", 0xFFFFFF);
    texts.setFormat("Default", std::nullopt);
    texts.set("Key", "A{applyFormat:Highlight}{B}{applyFormat:Default}C");
    const auto [text, runs] = texts.getFormatted("Key", {{"B", "BB"}});
    CHECK(text == "ABBC");
    REQUIRE(runs.size() == 2);
    CHECK(runs[0].colour == 0xFFFFFFu);
    CHECK(runs[0].begin == 1);
    CHECK(runs[0].end == 3);
    CHECK(!runs[1].colour);
    CHECK(runs[1].begin == 3);
    CHECK(runs[1].end == 4);
}
