#include "poker/footer/bet_stepper.h"
#include "poker/footer/deal_collect_button.h"
#include "poker/footer/speed_button.h"
#include "poker/footer/win_meter.h"
#include "poker/table_art_names.h"
#include "testing/table_app.h"

TEST_CASE("poker: pictures of the footer's parts in all themes, as they are and pressed")
{
    const struct {
        const char* name;
        FormFactor form;
        int scale, theme;
    } cases[]{{"footer-phone", FormFactor::Phone, 1, TableTheme::CASINO},
        {"footer-double", FormFactor::Phone, 2, TableTheme::CASINO},
        {"footer-classic", FormFactor::Phone, 1, TableTheme::CLASSIC}, {"footer-theme2", FormFactor::Phone, 1, 2},
        {"footer-tablet", FormFactor::Tablet, 1, TableTheme::CASINO}};
    for (const auto& [name, form, scale, theme] : cases) {
        TableApp app(form, scale, theme);
        auto& player = app.model.player;
        player.setVpBetMultipliers({100, 500, 1000, 5000});
        player.setCredits(10'000);
        auto& felt = app.stage.add(tiles(app.resources, TableArt::GAME_BACKGROUND));
        felt.setSize(app.stage.stageSize().width, app.stage.stageSize().height);
        int finger = 0;
        for (int row = 0; row < 4; ++row) {
            const float y = 40 + 150.f * float(row);
            const auto put = [&](auto& node, float x) -> decltype(node) {
                node.setPosition(x, y);
                return node;
            };
            player.vpConfig.speed = VPPlaySpeed(row % 3);
            auto& speed = put(app.stage.add<SpeedButton>(app.look), 10);
            auto& bet = put(app.stage.add<BetStepper>(app.look, 234), 236);
            bet.choice().set(row == 0 ? 100 : row == 1 ? 5000 : 1000);
            bet.setEnabled(row != 2);
            auto& win = put(app.stage.add<WinMeter>(app.look, 234), 490);
            win.setAmount(25'000);
            win.setDoubleUpOffered(row > 0);
            auto& deal = put(app.stage.add<DealCollectButton>(app.look, speed.width()), 745);
            deal.show(row % 2 ? "COLLECT" : "DEAL", row % 2 ? 25'000 : 0);
            deal.setEnabled(row != 2);
            app.frames(1);
            if (row == 3)
                for (const float x : {60.f, 260.f, 450.f, 600.f, 850.f})
                    app.platform->press({x * float(scale), (y + 30) * float(scale)}, ++finger);
        }
        app.frames(20);
        CHECK(app.platform->picture().save("build/pictures/" + std::string(name) + ".png"));
    }
}
