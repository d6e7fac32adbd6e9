#include "assets/png.h"
#include "controls/text_input.h"
#include "page/level_sharing.h"
#include "page/member.h"
#include "page/ticker_tab.h"
#include "services/browser/social_extension.h"
#include "testing/logged.h"
#include <nlohmann/json.hpp>

namespace {
constexpr auto PERMISSIONS = "FacebookServices.UserInfo.getUserPermissions";

// A member whom the page has logged in.
struct Sharer : Member {
    Sharer()
    {
        using Given = const std::string&;
        page.functions = {{"getDomainPublic", [](Given) { return R"("127.0.0.1")"; }},
            {"FacebookServices.UserInfo.getAuthResponse", [](Given) { return R"({"accessToken":"a secret token"})"; }},
            {"FacebookServices.UserInfo.getUserProfile", [](Given) { return R"({"id":"ann"})"; }},
            {PERMISSIONS, [](Given) { return R"({"publish_actions":0})"; }}};
        REQUIRE(logsIn());
    }
    bool logsIn()
    {
        bool isIn = false;
        app.resources.social.logIn("", [&](bool success) { isIn = success; });
        return app.platform->waitFor([&] { return isIn; });
    }
    HeadlessPage& page = *app.platform->hostPage();
};
}

TEST_CASE("page: a picture of the game is shared with a comment, and a failure may be tried again once")
{
    LoggedLines log;
    Sharer member;
    auto& app = member.app;
    constexpr Colour Table = 0x12AB34;
    app.stage.setBackground(0xFF0000);
    auto& table = app.stage.insert(Node::make<Box>(760.f, 609.f, Table), 0);
    table.setPosition(132, 42); // below the header, above the footer
    table.setTouchable(false);
    auto& footer = member.addFooter();
    footer.show(PageFooter::Screen::Game);
    const auto& camera = *allOf<TickerTab>(footer).back();
    const auto pressCamera = [&] {
        app.platform->pass(400);
        app.platform->tap(middleOf(camera));
        app.platform->pass(400);
    };
    const auto sent = [&](std::size_t count) { return app.platform->waitFor([&] { return member.pictures().size() == count; }); };
    const auto permit = std::exchange(member.page.functions[PERMISSIONS], [](const std::string&) { return R"({"email":1})"; });
    pressCamera();
    CHECK(app.popups.isEmpty());
    CHECK(std::abs(middleOf(*camera.icon(Look::Up)).x - middleOf(camera).x) < 1);
    member.page.functions[PERMISSIONS] = [](const std::string&) { return "null"; };
    pressCamera(); // the page says nothing
    auto login = std::exchange(member.page.functions["getDomainPublic"], [](const std::string&) { return "null"; });
    pressCamera(); // nor does it here
    member.page.functions["getDomainPublic"] = std::move(login);
    CHECK(member.logsIn());
    member.page.functions[PERMISSIONS] = permit;
    member.page.functions["FacebookServices.UserInfo.getAuthResponse"]
        = [](const std::string&) { return R"({"accessToken":"a secret token of now"})"; };
    pressCamera();
    app.platform->tap(middleOf(*firstOf<TextInput>(app.popups)));
    app.platform->type("Three kings");
    app.platform->pass(400);
    app.platform->picture().save("build/pictures/sharing.png");
    member.takesPictures = false;
    app.person.press("Share");
    {
        const ExpectedLog busy("Already processing");
        app.platform->tap(middleOf(camera));
    }
    REQUIRE(sent(1));
    const auto form = member.pictures()[0];
    const auto holds = [&](const std::string& name, const std::string& value) {
        return form.find("name=\"" + name + "\"\r\n\r\n" + value + "\r\n") != form.npos;
    };
    CHECK(holds("access_token", "a secret token of now"));
    CHECK(holds("message", "Three kings"));
    CHECK(holds("fileName", "FILE"));
    const auto start = form.find("\r\n\r\n", form.find("Content-Type: image/png")) + 4;
    const auto picture = decodePng(std::string_view(form).substr(start, form.rfind("\r\n--") - start), 4096);
    REQUIRE(picture);
    CHECK(picture->width == 760);
    CHECK(picture->height == 609);
    for (const std::size_t corner : {0, 759, 608 * 760, 609 * 760 - 1}) {
        const auto* rgba = &picture->rgba[corner * 4];
        CHECK(Colour(rgba[0] << 16 | rgba[1] << 8 | rgba[2]) == Table);
        CHECK(rgba[3] == 255);
    }

    REQUIRE(app.person.awaits("Yes"));
    app.person.press("Yes");
    CHECK(app.person.awaits("try again later."));
    CHECK(member.pictures().size() == 2);
    app.back();
    app.platform->pass(400);

    pressCamera();
    app.person.press("Cancel");
    pressCamera();
    app.person.press("Share");
    REQUIRE(app.person.awaits("Yes")); // each picture has a second try
    member.takesPictures = true;
    app.person.press("Yes");
    REQUIRE(sent(4));
    app.platform->pass(400);
    CHECK(app.popups.isEmpty());
    CHECK(member.pictures()[3].find("name=\"message\"\r\n\r\n\r\n") != std::string::npos);
    CHECK_FALSE(log.contain("a secret token"));
}

TEST_CASE("page: the player's friends hear of his level: in the game that is open, or else in all of them")
{
    Sharer member;
    auto& app = member.app;
    app.services.config.current().socialAppId = "77";
    app.services.config.current().baseUrl = "http://files.example/";
    auto& footer = member.addFooter();
    int game = Resources::NOT_IN_GAME;
    app.resources.screens.on(Screens::SHARE_LEVEL, footer.lifetime(), [&] { shareLevel(app.resources, game); });
    std::vector<nlohmann::json> posts;
    member.page.functions["FacebookServices.UserPost.publish"] = [&](const std::string& given) {
        posts.push_back(nlohmann::json::parse(given)[0]);
        return "null"; // it need not answer
    };
    app.person.press("Share");
    footer.show(PageFooter::Screen::Game);
    game = 4;
    app.platform->pass(400);
    app.platform->tap(middleOf(*allOf<TickerTab>(footer)[1]));
    REQUIRE(posts.size() == 2);
    const std::string link = "http://apps.friends.example/77/?gameFormat=vtcPoker";
    CHECK(posts[0]
        == nlohmann::json{{"method", "feed"}, {"name", "I have reached player level 47"},
            {"caption", "Video poker in good company"}, {"description", "Pull up a chair and play a hand with me."},
            {"link", link}, {"picture", nullptr}});
    CHECK(posts[1]["name"] == "I have reached level 14 in Double Double Bonus Poker");
    CHECK(posts[1]["link"] == link + "&gameId=4");
    CHECK(posts[1]["picture"] == "http://files.example/poker/online/shared/kvb/web/x1/video_poker_icon_4_en.png");
}
