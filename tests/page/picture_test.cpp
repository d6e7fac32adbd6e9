#include "menu/text_keys.h"
#include "page_app.h"

TEST_CASE("page: pictures of header, menus and help in narrow and wide pages, at single and double scale")
{
    for (const float width : {760.f, 1400.f})
        for (const int scale : {1, 2}) {
            PageApp game(width, scale);
            auto& player = game.model.player;
            player.begin(AccountTypeId::FACEBOOK);
            player.setCredits(128'450'000);
            player.setPlayerLevel(47);
            game.page.functions["FacebookServices.Likes.getFanPage"] = [](const std::string&) { return "\"0\""; };
            auto& header = game.addHeader();
            const auto save = [&](const char* name) {
                game.platform->pass(500);
                game.platform->picture().save("build/pictures/page-" + std::string(name) + '-' + std::to_string(int(width)) + "-x"
                    + std::to_string(scale) + ".png");
            };
            const auto placeOf = [&](std::size_t fromRight) {
                const auto buttons = buttonsOf(header);
                return inWindow(game.stage, middleOf(*buttons[buttons.size() - 1 - fromRight]));
            };
            save("lobby");
            game.platform->window().dispatch(POINTER, {.phase = PointerPhase::Hover, .position = placeOf(1)});
            save("hover");
            game.platform->tap(placeOf(0));
            game.frames(2);
            game.platform->tap(
                inWindow(game.stage, middleOf(*game.person.find(game.texts.get(SettingMessage::LANGUAGES_LABEL)))));
            save("menu");
            game.platform->tap({5, 800});
            header.setInGame(true);
            game.platform->press(placeOf(0));
            save("game");
            game.platform->release({5, 800});
            game.windows.open(Node::make<PageHelp>(game.resources));
            save("help");
        }
}
