// The game's own table with everything on it in motion: all cards turn, the pill comes and sparks fly, again and again.
//   table_bench table|redraw|wait 1 FRAMES [sheets]
// For "redraw" and "wait" see Measurement in scenes.h.
// The 1 changes nothing: it stands where display_bench is told how many nodes to draw.
#include "game_bench.h"
#include "poker/game_background.h"
#include "poker/table/hand.h"
#include "poker/theme_loader.h"

int main(int argc, char** argv)
{
    GameBench bench(argc, argv);
    auto& resources = bench.resources;
    ThemeLoader theme(resources);
    const Lifetime meanwhile;
    bench.await([&](auto done) {
        resources.loader.load({.atlases = resources.artFiles.packagedAtlases(), .xmls = {Services::SKIN_FILE}}, meanwhile,
            [done](bool) { done(); });
    });
    bench.await([&](auto done) { theme.load(meanwhile, [done](bool) { done(); }); });
    const TableLook look{resources, theme.colours(), theme.files()};

    bench.stage.add<GameBackground>(look, Size{960, 640});
    auto& hand = bench.stage.add<Hand>(look, 940.f);
    hand.setPosition(10, 222);
    bench.stage.advance(0);

    if (bench.run.variant == "sheets") // as many as on a phone, also where this machine has no graphics chip
        bench.renderer.setSheetsPerCall(4);
    constexpr int Turn = 25; // frames until the cards turn again
    constexpr int KingOfHearts = 37, KingOfSpades = 50;
    bench.measure([&](int frame) {
        if (frame % Turn != 0 || bench.run.still)
            return;
        for (const auto& card : hand.children()) // all at once, without the usual pause between them
            if (auto* holder = dynamic_cast<CardHolder*>(card.get()))
                holder->turnToFront(frame % 2 ? KingOfHearts : KingOfSpades);
        hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
    });
}
