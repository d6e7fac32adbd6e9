// The lobby while a finger drags its games from page to page and back, again and again. Prints what a frame costs in
// milliseconds, as display_bench does.
//   lobby_bench drag 1 FRAMES
#include "display/renderer.h"
#include "kit/backdrops.h"
#include "lobby/lobby.h"
#include "menu/header.h"
#include "model/model.h"
#include "platform/sdl_window.h"
#include "scenes.hpp"
#include "shell/services.h"
#include <fstream>
#include <sstream>

namespace {
// What else would be downloaded.
void addIcons(AssetStore& assets, const ArtFiles& files)
{
    for (const auto& [name, folder] : files.remoteAtlases()) {
        const auto read = [path = "build/remote/" + folder + name](const char* extension, AssetKind kind) {
            std::stringstream bytes;
            bytes << std::ifstream(path + extension, std::ios::binary).rdbuf();
            return AssetSource::decoder(extension, kind, bytes.str()).value();
        };
        assets.addAtlas(name, std::get<DecodedPicture>(read(".png", AssetKind::ByName)),
            std::get<AtlasMap>(read(".xml", AssetKind::AtlasMap)));
    }
}
}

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
    bool isLoaded = false;
    resources.loader.load(
        {.atlases = services.artFiles.packagedAtlases(), .xmls = {Services::SKIN_FILE}}, [&] { isLoaded = true; });
    while (!isLoaded)
        platform->loop().turn();
    addIcons(resources.assets, services.artFiles);

    for (int id = 1; id <= 8; ++id) {
        GamePlayerData data;
        data.gameLevel = id;
        data.gameLevelThresholds = {0, 100};
        data.credits = id * 100;
        resources.model.catalogue.add({.id = id, .type = GameType::VideoPoker, .playerContext = data});
    }
    stage.add(lobbyBackground(resources));
    auto& header = stage.add<Header>(resources);
    stage.add<Lobby>(resources, header.height());
    stage.advance(0);

    constexpr int Way = 40; // frames from one side to the other
    const auto finger = [&](PointerPhase phase, float x) { window.dispatch(POINTER, {1, phase, {x, 320}}); };
    finger(PointerPhase::Began, 800);
    int calls = 0, quads = 0, drawn = 0;
    run.measure(
        [&](int frame) {
            for (SDL_Event event; SDL_PollEvent(&event);)
                window.handle(event);
            const int step = frame % (2 * Way);
            finger(PointerPhase::Moved, 800 - 10.f * float(step < Way ? step : 2 * Way - step));
            platform->loop().turn();
            if (stage.advance(1 / 60.)) {
                stage.draw();
                window.swap();
                ++drawn;
                calls += renderer.lastFrame().drawCalls;
                quads += renderer.lastFrame().quads;
            }
            if (frame == 109)
                fprintf(stderr, "%d of 110 frames drawn, %d draw calls and %d quads each\n", drawn, calls / drawn, quads / drawn);
        },
        [](int milliseconds) { SDL_WaitEventTimeout(nullptr, milliseconds); });
}
