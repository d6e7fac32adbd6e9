// The lobby while a finger drags its games from page to page and back, again and again, or while a window comes and goes.
//   lobby_bench drag 1 FRAMES
//   lobby_bench window 1 FRAMES
// The 1 changes nothing: it stands where display_bench is told how many nodes to draw.
#include "game_bench.h"
#include "kit/backdrops.h"
#include "kit/notice.h"
#include "kit/windows.h"
#include "lobby/lobby.h"
#include "menu/header.h"
#include "model/model.h"

int main(int argc, char** argv)
{
    GameBench bench(argc, argv);
    auto& resources = bench.resources;
    const Lifetime meanwhile;
    bench.await([&](auto done) {
        auto atlases = resources.artFiles.packagedAtlases();
        std::ranges::move(resources.artFiles.remoteAtlases(), std::back_inserter(atlases));
        resources.loader.load(
            {.atlases = std::move(atlases), .xmls = {Services::SKIN_FILE}}, meanwhile, [done](bool) { done(); });
    });

    for (int id = 1; id <= 8; ++id) {
        GamePlayerData data;
        data.gameLevel = id;
        data.gameLevelThresholds = {0, 100};
        data.credits = id * 100;
        resources.model.catalogue.add({.id = id, .type = GameType::VideoPoker, .playerContext = data});
    }
    auto& screen = bench.stage.insert(lobbyBackground(resources), 0); // below the windows
    auto& header = screen.add<Header>(resources);
    screen.add<Lobby>(resources, header.height());
    bench.stage.advance(0);

    if (bench.run.scene == "window") {
        constexpr int Stays = 10; // frames
        const auto open = [&] { return resources.windows.open(Node::make<Notice>(resources, NoticeText{"NOTICE", "Its text"})); };
        bench.measure([&, window = Opened<Notice>()](int frame) mutable {
            if (frame % Stays != 0)
                return;
            if (window)
                window.close();
            else
                window = open();
        }); // measuring ends the program
    }

    constexpr int Way = 40; // frames from one side to the other
    constexpr float Right = 800, Speed = 10; // where the finger begins, and how far it moves in a frame
    const auto finger = [&](PointerPhase phase, float x) { bench.window.dispatch(POINTER, {1, phase, {x, 320}}); };
    finger(PointerPhase::Began, Right);
    bench.measure([&](int frame) {
        const int step = frame % (2 * Way);
        finger(PointerPhase::Moved, Right - Speed * float(step < Way ? step : 2 * Way - step));
    });
}
