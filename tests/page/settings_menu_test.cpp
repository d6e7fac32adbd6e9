#include "menu/text_keys.h"
#include "page/language_list.h"
#include "page/settings_menu.h"
#include "page_app.h"
#include "services/settings.h"
#include "testing/texts_fit.h"

TEST_CASE("page: sound and the lobby's order are kept before anybody hears of them")
{
    PageApp game;
    auto& settings = game.resources.settings;
    settings.set(Setting::SORTING_METHOD, 3);
    const auto open = [&]() -> SettingsMenu& { return game.windows.add<SettingsMenu>(game.resources); };
    const auto chosen = [](const SettingsMenu& menu) {
        std::string all;
        for (const auto* tabs : allOf<TabBar>(menu))
            all += tabs->tab(tabs->selected()).label()->text() + ' ';
        return all;
    };
    for (const auto& [effects, music, sound] : {std::tuple{40, 100, "On"}, {0, 70, "On"}, {40, 0, "On"}, {0, 0, "Off"}}) {
        settings.set(Setting::VOLUME_FX, effects); // by a phone
        settings.set(Setting::VOLUME_MUSIC, music);
        auto& menu = open();
        CHECK(chosen(menu) == std::string(sound) + " BY NAME ");
        menu.remove();
    }
    auto& menu = open();
    int order = -1;
    game.resources.screens.on(Screens::SORT_CHANGE, menu.lifetime(), [&] { order = settings.number(Setting::SORTING_METHOD); });
    game.person.press("BY LEVEL");
    CHECK(order == 0);
    for (const auto& [text, volume] : {std::pair{"On", 100}, std::pair{"Off", 0}}) {
        game.person.press(text);
        CHECK(settings.number(Setting::VOLUME_FX) == volume);
        CHECK(settings.number(Setting::VOLUME_MUSIC) == volume);
    }
    menu.remove();
    CHECK(chosen(open()) == "Off BY LEVEL ");
}

TEST_CASE("page: the portal's players can change their password; nobody logs out in the social network's page")
{
    const struct {
        int account, origin;
        const char* entries;
    } cases[]{{AccountTypeId::NOLVAR, OriginId::DIRECT_PORTAL, "Nolvar.updatePassword[] Nolvar.logout[] "},
        {AccountTypeId::FACEBOOK, OriginId::DIRECT_PORTAL, "Nolvar.logout[] "},
        {AccountTypeId::FACEBOOK, OriginId::FACEBOOK, ""}};
    for (const auto& c : cases) {
        PageApp game;
        CHECK(game.services.app.originId == OriginId::DIRECT_PORTAL); // there is no social network
        game.services.app.originId = c.origin;
        game.model.player.begin(c.account);
        game.page.functions = {
            {"Nolvar.updatePassword", [](const auto&) { return "null"; }}, {"Nolvar.logout", [](const auto&) { return "null"; }}};
        game.windows.add<SettingsMenu>(game.resources);
        game.frames(1);
        for (const auto text : {SettingMessage::CHANGE_PASSWORD_LABEL, SettingMessage::LOG_OUT_LABEL})
            if (const auto word = game.texts.get(text); game.person.find(word))
                game.person.press(word);
        std::string called;
        for (const auto& call : game.page.calls)
            called += call + ' ';
        CHECK(called == c.entries);
    }
}

TEST_CASE("page: the language in use comes first; the page hears of another one, be the menu closed by then")
{
    GameApp game({1024, 830}, {FormFactor::Web, {1024, 830}, 1}, "de");
    auto& page = *game.platform->hostPage();
    page.functions["changeLanguage"] = [](const std::string&) { return "null"; };
    auto& list = game.windows.add<LanguageList>(game.resources);
    game.frames(1);
    std::string languages;
    for (const auto* entry : allOf<Button>(list))
        languages += entry->label()->text().substr(0, 3) + (entry->isSelected() ? "! " : " ");
    CHECK(languages.starts_with("DEU! ENG POR ESP "));
    game.person.press("DEUTSCH");
    game.person.press("TÜRKÇE");
    list.remove();
    game.platform->pass(900);
    CHECK(page.calls.empty());
    game.platform->pass(200);
    CHECK(page.calls == std::vector<std::string>{R"(changeLanguage[11,"tr"])"});
}

TEST_CASE("page: longer labels stand in two lines")
{
    const std::pair<const char*, const char*> cases[]{{"By level", "By level"}, {"Sort games", "Sort\ngames"},
        {"Games in order", "Games in\norder"}, {"Spielefolge", "Spielefolge"}, {"ä ßßßßßßßßß", "ä\nßßßßßßßßß"},
        {" 12345678", " 12345678"}};
    for (const auto& [text, lines] : cases)
        CHECK(inTwoLines(text) == lines);
}

TEST_CASE("page: help leads to the fan page and tells the support's address, and all texts fit in every language")
{
    PageApp game;
    auto& help = game.windows.add<PageHelp>(game.resources);
    game.person.press(game.texts.get(ContactUsMessage::WEB_FB_BUTTON));
    CHECK(game.platform->device().opened == std::vector{game.resources.config.current().fanPageUrl});
    CHECK(game.person.find("support@kvb.example"));
    help.remove();
    for (const auto& language : LANGUAGES) {
        CAPTURE(language);
        game.loadTexts(language);
        const std::unique_ptr<Node> screens[]{Node::make<PageHelp>(game.resources), Node::make<PageHeader>(game.resources),
            Node::make<SettingsMenu>(game.resources)};
        for (const auto& screen : screens) {
            screen->validate();
            checkTextsFit(*screen);
        }
    }
}
