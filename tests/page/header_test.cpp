#include "menu/text_keys.h"
#include "page_app.h"
#include "services/settings.h"
#include "testing/logged.h"

namespace {
// What the header's buttons lead to, from the left.
struct Ways : PageApp {
    Ways()
    {
        const auto hear
            = [this](const auto& event) { resources.screens.on(event, owner, [this, event] { heard += event.name; }); };
        hear(Screens::HOME);
        hear(Screens::STORE);
        hear(Screens::SLOTS);
        hear(Screens::PLAYER_CARD);
        hear(Screens::HELP);
        resources.screens.on(Screens::FULL_SCREEN, owner, [this](bool) { heard += "full screen"; });
    }
    std::string all(PageHeader& header)
    {
        auto buttons = buttonsOf(header);
        std::ranges::sort(buttons, {}, [](const Button* button) { return middleOf(*button).x; });
        std::string all;
        for (const auto* button : buttons) {
            heard.clear();
            const auto place = middleOf(*button);
            platform->pass(400);
            platform->tap(place);
            page.answerFullScreen(false);
            frames(2);
            if (sees(SettingMessage::SOUND_LABEL)) {
                heard = "menu";
                platform->pass(400);
                platform->tap(place);
                frames(2);
            }
            if (!heard.empty())
                all += heard + ' ';
        }
        return all;
    }
    bool sees(std::string_view text) { return person.find(texts.get(text)); }
    void open(PageHeader& header) // the settings
    {
        platform->pass(400);
        platform->tap(middleOf(*buttonsOf(header).back()));
        platform->pass(400);
    }

    Lifetime owner;
    std::string heard;
};
}

TEST_CASE_FIXTURE(Ways, "page: the header leads to all other screens; those that leave a hand or a loading game wait")
{
    auto& header = addHeader();
    auto& screens = resources.screens;
    CHECK(all(header) == "headerStore playerCard menu ");
    CHECK(person.find("47"));
    header.setInGame(true);
    CHECK_FALSE(person.find("47"));
    const std::string everything = "home headerStore headerSlots playerCard menu full screen home ";
    CHECK(all(header) == everything);
    screens.dispatch(Screens::ALLOW_HOME, false);
    CHECK(all(header) == "headerStore playerCard menu full screen ");
    screens.dispatch(Screens::ALLOW_HOME, true);
    header.setLoading(true);
    CHECK(all(header) == "home "); // by the logo
    header.setLoading(false);
    platform->resize(1400, 830);
    frames(2);
    CHECK(header.width() == 1400);
    CHECK(all(header) == everything);
    CHECK(middleOf(*buttonsOf(header).back()).x == 1400 / 2 + 740 / 2 - 10 - 14);

    CHECK_FALSE(sees(HeaderMessage::BUTTON_STORE_SALE));
    screens.dispatch(Screens::SALE, true);
    CHECK(sees(HeaderMessage::BUTTON_STORE_SALE));
}

TEST_CASE("page: the fan page is offered to members of the social network who do not like it yet")
{
    const struct {
        int account;
        const char *known, *answer; // what the page says at first, and to a press
        bool isOffered, isOfferedStill;
    } cases[]{{AccountTypeId::NOLVAR, "\"0\"", "\"lobby\"", false, false},
        {AccountTypeId::FACEBOOK, "\"0\"", "\"lobby\"", true, false}, {AccountTypeId::FACEBOOK, "\"0\"", "\"other\"", true, true},
        {AccountTypeId::FACEBOOK, "\"0\"", "null", true, true}, {AccountTypeId::FACEBOOK, "\"1\"", "", false, false},
        {AccountTypeId::FACEBOOK, "\"?\"", "\"lobby\"", true, false}};
    for (const auto& c : cases) {
        CAPTURE(c.known);
        CAPTURE(c.answer);
        PageApp game;
        game.model.player.begin(c.account);
        game.model.player.externalId = "77";
        game.page.functions = {{"FacebookServices.Likes.getFanPage", [&](const std::string&) { return c.known; }},
            {"FacebookServices.Likes.triggerFBLike", [&](const std::string&) { return c.answer; }}};
        auto& header = game.addHeader();
        const std::size_t others = 4; // logo, store, card and settings
        CHECK(buttonsOf(header).size() == others + c.isOffered);
        if (!c.isOffered)
            continue;
        CHECK(game.page.calls[0].starts_with(R"(FacebookServices.Likes.getFanPage["77","100000000000002")"));
        game.platform->tap(middleOf(*buttonsOf(header)[others - 2]));
        if (c.answer == std::string("null")) { // the page never answers his first press
            game.platform->pass(400);
            game.platform->tap(middleOf(*buttonsOf(header)[others - 2]));
            const ExpectedLog failed("ERROR: Like on game failed");
            CHECK(game.page.callGame("LikestriggerFBLike_3", R"([""])"));
            game.frames(1);
        }
        game.frames(2);
        CHECK(buttonsOf(header).size() == others + c.isOfferedStill);
        CHECK(game.stage.takesKey(*buttonsOf(header)[others - 2], Keys::PRESS) == c.isOfferedStill); // else it has just moved
    }
}

TEST_CASE_FIXTURE(Ways, "page: the settings hang under their button; a tap there or beside them closes them for good")
{
    auto& header = addHeader();
    const auto& button = *buttonsOf(header).back();
    open(header);
    platform->pass(400);
    platform->tap(middleOf(button)); // closes them
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));
    platform->pass(400);
    for (int i = 0; i < 2; ++i)
        platform->tap(middleOf(button)); // a double click does not
    frames(2);
    const auto* label = person.find(texts.get(SettingMessage::SOUND_LABEL));
    REQUIRE(label);
    platform->tap(middleOf(*label)); // inside
    frames(2);
    CHECK(sees(SettingMessage::SOUND_LABEL));
    for (const bool opens : {true, false, true}) {
        const auto entry = person.hold(texts.get(SettingMessage::LANGUAGES_LABEL));
        platform->release(entry);
        if (opens)
            platform->tap(entry); // the second click of two
        CHECK(person.sees("FRANÇAIS") == opens);
    }
    platform->tap(middleOf(button));
    platform->pass(500);
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));

    open(header);
    CHECK(sees(SettingMessage::SOUND_LABEL));
    CHECK_FALSE(person.find("FRANÇAIS"));
    platform->tap({500, 500});
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));
    open(header);
    platform->back();
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));
    open(header);
    header.setInGame(true); // a key has opened a game
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));
    header.setInGame(false);
    open(header);
    person.press(texts.get(SettingMessage::HELP_LABEL));
    CHECK(heard == "help");
    CHECK_FALSE(sees(SettingMessage::SOUND_LABEL));
    CHECK(all(header) == "headerStore playerCard menu ");
}
