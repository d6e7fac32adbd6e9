#include "shelf/social/desktop_social.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

namespace {
struct Library final : DesktopSocialLibrary {
    Result<Session> kept = Failure{"none"}, login = Failure{"cancelled"};
    std::string answer; // to what is asked; empty: it fails
    std::string calls;
    std::function<void()> meanwhile = [] {};

    void setKeepsSession(bool keeps) override { calls += keeps ? "keep " : ""; }
    void start(const std::string& applicationId, SessionAnswer done) override
    {
        calls += applicationId + " ";
        done(kept);
    }
    void logIn(const std::vector<std::string>& permissions, SessionAnswer done) override
    {
        for (const auto& permission : permissions)
            calls += permission + " ";
        meanwhile();
        done(login);
    }
    void logOut() override { calls += "out "; }
    void ask(const std::string& path, std::function<void(Result<const Json*>)> done) override
    {
        calls += path + " ";
        const auto json = Json::parse(answer, nullptr, false);
        done(json.is_discarded() ? Result<const Json*>(Failure{"no answer"}) : &json);
    }
};
}

TEST_CASE("shelf: a login on a desktop")
{
    const DesktopSocialLibrary::Session ann{"7", "secret token", "Ann Smith", "en_GB"};
    const std::string asksAll = "app email publish_actions ", asksCurrency = "/me?fields=currency ";
    const struct {
        Result<DesktopSocialLibrary::Session> kept, login;
        std::string answer, calls, player;
    } cases[]{
        {Failure{"none"}, ann, R"({"currency": {"user_currency": "GBP"}})", asksAll + asksCurrency, "7 Ann Smith GBP"},
        {Failure{"none"}, ann, "", asksAll + asksCurrency, "7 Ann Smith "},
        {ann, ann, R"({"currency": null})", "app " + asksCurrency, "7 Ann Smith "},
        {DesktopSocialLibrary::Session{}, ann, "", asksAll + asksCurrency, "7 Ann Smith "}, // a session that is nobody's
        {Failure{"none"}, Failure{"cancelled"}, "", asksAll, "nobody"},
        {Failure{"none"}, DesktopSocialLibrary::Session{"", "secret token"}, "", asksAll, "nobody"},
    };
    TestClock clock;
    Loop loop(clock);
    const LoggedLines log;
    for (const auto& [kept, login, answer, calls, player] : cases) {
        Library library;
        library.kept = kept;
        library.login = login;
        library.answer = answer;
        DesktopSocial social(library, loop);
        std::string found = "nobody";
        for (int i = 0; i < 2; ++i) { // the second time there is nothing to ask
            std::optional<bool> success;
            social.logIn("app", [&](bool isIn) { success = isIn; });
            loop.turn();
            CHECK(success == (player != "nobody"));
            CHECK(social.isLoggedIn() == success);
            if (!social.isLoggedIn())
                break;
        }
        social.fetchProfile([&](const auto& profile) {
            if (profile)
                found = profile->id + " " + profile->name + " " + profile->currency;
        });
        loop.turn();
        CHECK(found == player);
        CHECK(library.calls == calls);
        social.logOut();
        CHECK(!social.isLoggedIn());
    }
    CHECK(!log.contain("secret token"));

    Library library;
    library.login = ann;
    DesktopSocial social(library, loop);
    library.meanwhile = [&] { social.logOut(); };
    social.logIn("app", [](bool isIn) { CHECK(!isIn); });
    CHECK(!social.isLoggedIn());
}

TEST_CASE("shelf: whether a desktop may publish")
{
    TestClock clock;
    Loop loop(clock);
    Library library;
    DesktopSocial social(library, loop);
    const std::pair<const char*, bool> cases[]{{R"([{"publish_actions": 0}])", true},
        {R"([{"email": 1}, {"publish_actions": 1}])", false}, {"[]", false}, {"{}", false}, {"", false}};
    for (const auto& [answer, expected] : cases) {
        library.answer = answer;
        std::optional<bool> isGiven;
        const Lifetime owner;
        social.checkForPublishPermission(owner, [&](bool given) { isGiven = given; });
        CHECK(isGiven == expected);
    }
}
