#include "core/addresses.h"
#include "core/languages.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

TEST_CASE("core: the player reads his device's language where the edition has it")
{
    const std::vector<Language> supported{{.code = "en"}, {.code = "zh"}, {.code = "tl"}, {.code = "id"}};
    AppInfo app;
    for (const auto& [device, ours] : {std::pair{"fil-PH", "tl"}, {"tl", "tl"}, {"in-ID", "id"}, {"id", "id"}})
        CHECK(Languages(app, device, supported).current() == ours);
    const Languages chinese(app, "zh-TW", supported);
    CHECK(chinese.current() == "zh");
    CHECK(chinese.artSuffix() == "_zh");
    CHECK(chinese.themeArtSuffix() == "_zh");
    {
        const ExpectedLog expected("language isn't supported, using 'en': ja-JP");
        CHECK(Languages(app, "ja-JP", supported).current() == "en");
    }
    app.edition = Edition::VTC;
    CHECK(Languages(app, "zh", supported).themeArtSuffix().empty());
}

TEST_CASE("core: the country of a locale")
{
    const struct {
        const char *locale, *country;
    } cases[]{{"en-US", "US"}, {"en", "en"}, {"zh-Hans-CN", "CN"}, {"es-419", "419"}, {"zh-Hans", "Hans"}, {"", ""}, {"en-", ""}};
    for (const auto& [locale, country] : cases)
        CHECK(countryOf(locale) == country);
}

TEST_CASE("core: texts in addresses")
{
    CHECK(percentEncoded("a/b?é %~") == "a%2Fb%3F%C3%A9%20%25~");
    CHECK(mailAddress("help@home.example", "Log in & out", "One\nTwo")
        == "mailto:help@home.example?subject=Log%20in%20%26%20out&body=One%0ATwo");
    CHECK(mailAddress("help@home.example", "", "?") == "mailto:help@home.example?body=%3F");
}
