#include "page/friend_tile.h"
#include "page/legal_links.h"
#include "page/member.h"
#include "shell/page_stage.h"
#include "testing/texts_fit.h"

namespace {
// From left to right.
std::string friendsIn(const Node& footer)
{
    std::map<float, std::string> all;
    for (const auto* tile : allOf<FriendTile>(footer))
        for (const auto* label : allOf<Label>(*tile))
            all[tile->toStage({}).x] += label->text() + ' ';
    std::string texts;
    for (const auto& [x, text] : all)
        texts += text;
    return texts;
}
}

TEST_CASE("page: the footer in all languages, in narrow and wide pages, at single and double scale")
{
    for (const Size window : {Size{760, 830}, Size{1400, 830}, Size{1520, 1660}, Size{2800, 1660}}) {
        const bool isDense = window.height > 830;
        Member member(window);
        for (const auto& language : LANGUAGES) {
            if (isDense && language != "en")
                continue;
            CAPTURE(language);
            member.app.loadTexts(language);
            auto& footer = member.addFooter();
            const auto save = [&](const std::string& what) {
                member.app.platform->pass(1100);
                checkTextsFit(footer);
                CHECK_FALSE(member.app.stage.isMoving());
                member.app.platform->picture().save(
                    "build/pictures/footer-" + what + "-" + std::to_string(int(window.width)) + "-" + language + ".png");
            };
            CHECK(member.app.person.awaits("$80,000"));
            CHECK(footer.y() == 830 - 280 + 51);
            save("lobby");
            footer.show(PageFooter::Screen::Game, 4);
            CHECK(footer.y() == 830 - 280 + 101);
            save("game");
            footer.remove();
        }
    }
}

TEST_CASE("page: a footer may span the page; it follows when that becomes wider, and its contents stay in the middle")
{
    Member member({1000, 830});
    auto& app = member.app;
    const PageStage pageStage(app.resources, *app.platform->hostPage());
    const auto file = app.platform->files().read(Place::Package, "assets/skin_assets_config.xml");
    auto skin
        = replaceAll(file.value(), "FooterFullWidth\" vtc=\"false\" kvb=\"false", "FooterFullWidth\" vtc=\"true\" kvb=\"true");
    skin = replaceAll(skin, "FooterAddGamePadding\" vtc=\"true\" kvb=\"true", "FooterAddGamePadding\" vtc=\"false\" kvb=\"false");
    app.assets.add(Services::SKIN_FILE, decode("skin.xml", AssetKind::ByName, skin).value());
    auto& footer = member.addFooter();
    const auto& legal = *firstOf<LegalLinks>(footer);
    for (const float width : {1000.f, 1400.f}) {
        app.platform->resize(int(width), 830);
        for (const auto& [screen, name, top, links] : {std::tuple{PageFooter::Screen::Lobby, "lobby", 830 - 280 + 55, 156},
                 {PageFooter::Screen::Game, "game", 830 - 171, 151}}) {
            footer.show(screen);
            app.platform->pass(1100);
            CHECK(footer.x() == 0);
            CHECK(footer.y() == top);
            CHECK(legal.y() == links);
            CHECK(legal.width() == width);
            const auto place = app.person.find("ANN")->bounds(app.stage);
            CHECK(place.x + place.width / 2 - width / 2 == doctest::Approx(314).epsilon(0.01));
            app.platform->picture().save(
                "build/pictures/footer-wide-" + std::string(name) + "-" + std::to_string(int(width)) + ".png");
        }
    }
}

TEST_CASE("page: who is not in the social network sees the legal links alone, and the way to the fan page")
{
    Member member;
    auto& app = member.app;
    auto& page = *app.platform->hostPage();
    page.functions["triggerLightbox"] = [](const std::string&) { return "null"; };
    app.model.player.accountTypeId = AccountTypeId::NOLVAR;
    member.addFooter();
    int leaves = 0; // of the full screen, beside which the page shows nothing
    app.resources.screens.on(Screens::FULL_SCREEN, app.stage.lifetime(), [&](bool fill) { leaves += !fill; });
    int pressed = 0;
    app.resources.keys.on(app.stage, [&](const KeyEvent&) { ++pressed; });
    app.person.press("Privacy Policy");
    app.platform->pass(400);
    app.platform->key(Keys::PRESS); // the space key scrolls what the page shows over the game
    CHECK(pressed == 0);
    CHECK(page.calls == std::vector<std::string>{R"(triggerLightbox["privacy_policy"])"});
    app.person.press("Fan page");
    CHECK(app.platform->device().opened == std::vector{app.resources.config.current().fanPageUrl});
    CHECK(leaves == 2);
    CHECK(allOf<Button>(app.stage).size() == 4);
    CHECK(member.asked() == 0); // for news
    app.platform->picture().save("build/pictures/footer-legal.png");
}

TEST_CASE("page: friends who are online come first, then those of the highest level, in the open game or else as players")
{
    Member member;
    auto& app = member.app;
    auto& footer = member.addFooter();
    CHECK(friendsIn(footer) == "MARIA 31 TOM 18 SOFIA 1,027 LEE 44 OMAR 9 JANA 6 ANN 47 ");
    footer.show(PageFooter::Screen::Game, 4);
    CHECK(friendsIn(footer) == "TOM 23 MARIA 12 SOFIA 9 LEE 7 OMAR 3 JANA ANN 14 ");
    app.model.friends[1].gameLevels[4] = -1; // below 0: Jana is shown with her level as a player
    footer.show(PageFooter::Screen::Lobby);
    footer.show(PageFooter::Screen::Game, 4);
    CHECK(friendsIn(footer) == "TOM 23 MARIA 12 SOFIA 9 LEE 7 JANA 6 OMAR 3 ANN 14 ");
    auto unread = app.popups.holdNews(); // he has not seen yet how his hand has ended
    app.model.player.gameLevels[4] = 15;
    app.model.player.dispatch(AppEvent::PLAYER_CHANGE_LEVEL);
    CHECK(friendsIn(footer).ends_with("ANN 14 "));
    unread.reset();
    CHECK(friendsIn(footer).ends_with("ANN 15 "));

    std::vector<std::int64_t> cards;
    app.resources.screens.on(Screens::PLAYER_CARD, footer.lifetime(), [&](const auto& owner) { cards.push_back(owner.userId); });
    for (const char* name : {"LEE", "LEE", "ANN"})
        app.person.press(name);
    CHECK(cards == std::vector{std::int64_t{4}, std::int64_t{4}, app.model.player.userId});
    footer.show(PageFooter::Screen::Loading);
    app.person.press("LEE");
    CHECK(cards.size() == 3);

    app.model.friends.resize(1); // a login lists them anew
    app.model.player.dispatch(AppEvent::PLAYER_RECONNECT);
    CHECK(friendsIn(footer) == "OMAR 3 ANN 15 ");
}

TEST_CASE("page: the arrows turn the friends by six, as far as there are any")
{
    Member member;
    auto& app = member.app;
    app.model.friends.clear();
    for (int i = 0; i < 15; ++i)
        app.model.friends.push_back({{.userId = i + 1, .playerLevel = 99 - i, .displayName = std::string(1, char('A' + i))}});
    app.model.friends.back().playerLevel = std::numeric_limits<int>::min(); // whatever a server may say
    auto& footer = member.addFooter();
    const auto firstShown = [&] {
        app.platform->pass(600);
        CHECK(allOf<FriendTile>(footer).size() == 7);
        return friendsIn(footer)[0];
    };
    const Point left{152 + 18, 693}, right{152 + 529, 693};
    const struct {
        Point arrow;
        char first;
    } turns[]{{left, 'A'}, {right, 'G'}, {right, 'J'}, {right, 'J'}, {left, 'G'}, {left, 'A'}};
    for (const auto& [arrow, first] : turns) {
        app.platform->tap(arrow);
        CHECK(firstShown() == first);
    }
    app.platform->tap(right);
    app.platform->pass(100);
    app.platform->tap(right); // before it has come to rest
    CHECK(firstShown() == 'J');
}

TEST_CASE("page: an invitation is reported; one without an answer neither takes the keys for ever nor holds up the next")
{
    Member member;
    auto& app = member.app;
    auto& page = *app.platform->hostPage();
    std::vector<std::string> ids;
    page.functions["FacebookServices.Invite.FB_InviteFriends"] = [&](const std::string& arguments) {
        const auto end = arguments.rfind('"'), start = arguments.rfind('"', end - 1) + 1;
        ids.push_back(arguments.substr(start, end - start));
        return "null";
    };
    auto& footer = member.addFooter();
    int keys = 0;
    app.resources.keys.on(footer, [&](const KeyEvent&) { ++keys; });
    app.person.press("Invite");
    app.platform->key(32, ' ');
    CHECK(keys == 0);
    app.person.press("Invite");
    REQUIRE(ids.size() == 2);
    page.callGame(ids[1], "[null]"); // he has changed his mind
    app.platform->pass(20);
    app.platform->key(32, ' ');
    CHECK(keys == 1);
    CHECK(member.lastPosted().empty());

    page.callGame(ids[0], R"([{"to":[["7","8"]]}])");
    CHECK(app.platform->waitFor([&] { return !member.lastPosted().empty(); }));
    CHECK(member.lastPosted() == R"({"accountId":1099511627777,"applicationId":3,"friendsExternalId":["7","8"]})");
}
