#include "kit/text_keys.h"
#include "poker/text_keys.h"
#include "popups/text_keys.h"
#include "practice/rules/variant.h"
#include "testing/texts_fit.h"
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include <sstream>

namespace {
std::string contentOf(const std::string& path)
{
    std::stringstream content;
    content << std::ifstream(path).rdbuf();
    return content.str();
}

std::set<std::string> matches(const std::string& text, const char* pattern)
{
    const std::regex regex(pattern);
    std::set<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match)
        found.insert((*match)[1]);
    return found;
}
}

TEST_CASE("shell: every text that a screen can ask for is there in every language, with placeholders that screens fill")
{
    std::string names;
    for (const auto& room : std::filesystem::directory_iterator("src"))
        names += contentOf(room.path() / "text_keys.h");
    auto keys = matches(names, R"re(= "([^"]*\.[^"]*)")re");
    const auto placeholders = matches(names, R"re(= "([^".]*)")re");
    REQUIRE(keys.size() > 200);
    REQUIRE(placeholders.contains("DOUBLE_WIN"));
    for (int game = 1; game <= practice::VARIANTS; ++game)
        keys.insert({LobbyMessage::gameName(game), PopupMessage::rewardedGame(game), GameRulesMessage::rules(game)});
    for (int payline = 1; payline <= 18; ++payline)
        keys.insert(PaylineMessage::handName(payline));
    const auto english = nlohmann::json::parse(contentOf("texts/en.json"));
    for (const auto& language : LANGUAGES) {
        const auto texts = nlohmann::json::parse(contentOf("texts/" + language + ".json"));
        const auto packaged = nlohmann::json::parse(contentOf("build/package/texts/" + language + ".json"));
        INFO("language: ", language);
        std::string missing;
        for (const auto& key : keys)
            if (!(key.find(".Own.") == key.npos ? texts : packaged).contains(key))
                missing += "\n" + key;
        CHECK_MESSAGE(missing.empty(), "missing:", missing);
        for (int game = 1; game <= practice::VARIANTS; ++game) {
            const std::string onTile = english.at(LobbyMessage::gameName(game)); // whose lettering is the same in all languages
            CHECK(texts.value(LobbyMessage::gameName(game), onTile) == onTile);
            CHECK(texts.value(PopupMessage::rewardedGame(game), onTile) == onTile);
            const std::string held = texts.value(HandGenericMessage::HELD, ""),
                              rules = texts.value(GameRulesMessage::rules(game), held);
            CHECK(rules.find(held) != rules.npos); // so the player knows that mark on his cards
        }
        for (const std::string text : texts) {
            CHECK_MESSAGE(text.find('\'') == text.npos, text, " has a typewriter's apostrophe");
            CHECK_MESSAGE(matches(text, "( [?!:;])").empty(), text, " may begin a line with its last sign");
            for (const auto& name : matches(text, R"(\{([^}:]*?)\d*\})"))
                CHECK_MESSAGE(placeholders.contains(name), text, " leaves open ", name);
        }
    }
}

TEST_CASE("shell: keys that are built")
{
    CHECK(LobbyMessage::gameName(1) == "GameName.BonusPocker");
    for (const int unknown : {-1, 0, practice::VARIANTS + 1})
        CHECK(GameRulesMessage::rules(unknown) == "GameTutorial.");
    CHECK(CasinoMessage::name("kvb") == "Labels.KivoBay");
    CHECK(CasinoMessage::switchToSlots("x") == "Casino Unknown:x");
}
