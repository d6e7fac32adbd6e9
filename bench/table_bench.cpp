// The game's own table with everything on it in motion: all cards turn, the pill comes and sparks fly, again and again. Prints
// what a frame costs in milliseconds, as display_bench does.
//   table_bench table COUNT FRAMES
#include "display/renderer.h"
#include "platform/sdl_window.h"
#include "poker/table/game_background.h"
#include "poker/table/hand.h"
#include "poker/table_art_names.h"
#include "scenes.hpp"
#include "shell/services.h"
#include "testing/table_art.h"

int main(int argc, char** argv)
{
    scenes::Run run(argc, argv);
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    const auto platform = makePlatform({{"--package=" PACKAGE}});
    auto& window = dynamic_cast<SdlWindow&>(platform->window());
    SDL_GL_SetSwapInterval(0);
    Renderer renderer;
    Stage stage(window, renderer);
    Services services(*platform, stage, {FormFactor::Phone, {960, 640}, 1}, "en");
    auto& resources = services.resources;

    const TableFiles files(resources.app, resources.config, resources.languages, resources.settings, 1);
    using namespace TableArt;
    bool isLoaded = false;
    resources.loader.load({.atlases = services.artFiles.packagedAtlases(),
                              .xmls = {Services::SKIN_FILE, TableFiles::SKIN_FILE},
                              .particles = {std::string(WIN_GLOW_BALL_XML), std::string(WIN_THIN_STAR_XML)}},
        [&] { isLoaded = true; });
    while (!isLoaded)
        platform->loop().turn();
    addTableArt(resources.assets, resources.config, resources.app, files);
    const Skin colours(resources.assets, TableFiles::SKIN_FILE, resources.app, [&] { return files.theme(); });
    const TableLook look{resources, colours, files};

    stage.add<GameBackground>(look, Size{960, 640});
    auto& hand = stage.add<Hand>(look, 940.f);
    hand.setPosition(10, 222);
    stage.advance(0);

    if (run.variant == "pages") // as on a device, whatever the driver is called
        renderer.setPagesPerCall(4);
    int calls = 0, quads = 0;
    run.measure(
        [&](int frame) {
            for (SDL_Event event; SDL_PollEvent(&event);)
                window.handle(event);
            if (frame % 25 == 0 && !run.still) {
                for (const auto& card : hand.children()) // all at once, without the usual beat between them
                    if (auto* holder = dynamic_cast<CardHolder*>(card.get()))
                        holder->turnToFront(frame % 2 ? 37 : 50);
                hand.setMessageText("$250", PillType::Win, "THREE OF A KIND");
            }
            if (stage.advance(1 / 60.)) {
                stage.draw();
                window.swap();
                calls += renderer.lastFrame().drawCalls;
                quads += renderer.lastFrame().quads;
            }
            if (frame == 109)
                fprintf(stderr, "%d draw calls and %d quads a frame\n", calls / 110, quads / 110);
        },
        [](int milliseconds) { SDL_WaitEventTimeout(nullptr, milliseconds); });
}
