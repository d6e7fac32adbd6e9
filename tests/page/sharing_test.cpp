#include "controls/text_input.h"
#include "page/member.h"
#include "page/ticker_tab.h"
#include "testing/logged.h"

TEST_CASE("page: a picture of the game is shared with a comment, and a failure may be tried again once")
{
    Member member;
    auto& app = member.app;
    auto& sender = member.sender;
    constexpr Colour Table = 0x12AB34;
    app.stage.setBackground(0xFF0000);
    auto& table = app.stage.insert(Node::make<Box>(760.f, 609.f, Table), 0);
    table.setPosition(132, 42); // below the header, above the footer
    table.setTouchable(false);
    auto& footer = member.addFooter();
    int levels = 0;
    app.resources.screens.on(Screens::SHARE_LEVEL, footer.lifetime(), [&] { ++levels; });
    app.person.press("Share");
    CHECK(levels == 1);
    footer.show(PageFooter::Below::Game);
    const auto pressCamera = [&] {
        app.platform->tap(middleOf(*allOf<TickerTab>(footer).back()));
        app.platform->pass(100);
    };
    sender.isAllowed = false;
    pressCamera();
    CHECK(app.popups.isEmpty());
    sender.isAllowed = true;
    pressCamera();
    app.platform->tap(middleOf(*firstOf<TextInput>(app.popups)));
    app.platform->type("Three kings");
    app.platform->pass(400);
    app.platform->picture().save("build/pictures/sharing.png");
    app.person.press("Share");
    CHECK(sender.comments == std::vector<std::string>{"Three kings"});
    CHECK(sender.picture.width == 760);
    CHECK(sender.picture.height == 609);
    const auto isTable = [&](std::size_t pixel) {
        const auto* rgba = &sender.picture.rgba[pixel * 4];
        return Colour(rgba[0] << 16 | rgba[1] << 8 | rgba[2]) == Table;
    };
    for (const std::size_t corner : {0, 759, 608 * 760, 609 * 760 - 1})
        CHECK(isTable(corner));

    {
        const ExpectedLog busy("Already processing");
        pressCamera();
    }
    sender.answer(false);
    app.person.press("Yes");
    sender.answer(false);
    CHECK(app.person.sees("try again later."));
    CHECK(sender.comments == std::vector<std::string>{"Three kings", "Three kings"});
    app.platform->back();
    app.platform->pass(400);

    pressCamera();
    app.person.press("Cancel");
    pressCamera();
    app.person.press("Share");
    sender.answer(true);
    app.platform->pass(400);
    CHECK(app.popups.isEmpty());
    CHECK(sender.comments.back().empty());
}
