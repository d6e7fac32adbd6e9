#include "kit/art_names.h"
#include "kit/option_list.h"
#include "kit/pictures.h"
#include "testing/game_app.h"

TEST_CASE("kit: a tap chooses an option; the chosen one stays so; more than fit are dragged")
{
    GameApp game;
    const auto picture = game.assets.texture(Art::OPTIONS_OFF);
    auto& options = game.windows.add<OptionList>(game.resources,
        std::vector<Option>{{"One", picture}, {"Two", picture},
            {"More words than find room in two lines of a tile, so there are three", picture}, {"Four", {}}},
        "Choose");
    options.setSize(960, 435);
    game.frames(1);
    auto& list = options.list();
    CHECK(list.selected() == -1);
    std::vector<int> choices;
    list.on(CHANGE, options.lifetime(), [&] { choices.push_back(list.selected()); });
    const Point second{10 + 282 + 10 + 140, 250};
    game.platform->tap(second);
    game.platform->tap(second);
    CHECK(choices == std::vector{1});
    game.drag({900, 250}, {400, 250}, 10);
    game.frames(60);
    game.platform->release({400, 250});
    game.frames(60);
    game.platform->tap({900, 250});
    CHECK(choices == std::vector{1, 3});

    // The picture makes way for a long label.
    const auto &one = *list.tile(1), &two = *list.tile(2);
    const auto top = [](const Node& tile) { return tile.children()[2]->y(); };
    CHECK(top(one) == roundHalfUp(153 - picture->size.height / 2));
    CHECK(top(two) > top(one));
    CHECK(two.bounds(two).height == 307);
}
