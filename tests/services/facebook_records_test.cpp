#include "services/browser/facebook_records.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

TEST_CASE("services: who somebody is in the social network")
{
    const struct {
        const char *json, *id, *gender, *locale;
    } cases[]{
        {R"({"uid":"7","id":"8","gender":"female","locale":"pt_br"})", "7", "female", "pt_BR"},
        {R"({"id":8,"gender":"","locale":""})", "8", "male", "en_US"},
        {R"({"uid":null,"id":"8","locale":"en"})", "", "male", "en"},
        {R"({"locale":"zh_hant_tw"})", "", "male", "zh_hant_tw"},
        {R"("somebody")", "", "male", "en_US"},
    };
    for (const auto& expected : cases) {
        CAPTURE(expected.id);
        FacebookUser user;
        readJson(Json::parse(expected.json), user);
        CHECK(user.id == expected.id);
        CHECK(user.gender == expected.gender);
        CHECK(user.isFemale() == (user.gender == "female"));
        CHECK(user.isMale() != user.isFemale());
        CHECK(user.locale == expected.locale);
    }
}
