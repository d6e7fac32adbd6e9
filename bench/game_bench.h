#pragma once
#include "display/renderer.h"
#include "platform/sdl_window.h"
#include "scenes.h"
#include "shell/services.h"

// All that a screen of the game needs, in a window. Prints what a frame costs in milliseconds, as display_bench does, and how
// much is drawn.
class GameBench {
public:
    GameBench(int argc, char** argv)
        : run(argc, argv)
    {
        SDL_GL_SetSwapInterval(0); // frames do not wait for the screen
    }
    // Gives `load` a function that it must call at its end, and waits for that.
    template <class Load> void await(Load load)
    {
        bool isDone = false;
        load([&] { isDone = true; });
        while (!isDone)
            platform->loop().turn();
    }
    template <class Move> [[noreturn]] void measure(Move move)
    {
        int calls = 0, quads = 0, drawn = 0;
        run.measure(
            [&](int frame) {
                for (SDL_Event event; SDL_PollEvent(&event);)
                    window.handle(event);
                move(frame);
                platform->loop().turn();
                if (stage.advance(1 / 60.)) {
                    stage.draw();
                    window.swap();
                    ++drawn;
                    calls += renderer.lastFrame().drawCalls;
                    quads += renderer.lastFrame().quads;
                }
                if (const int all = scenes::WARM_UP + run.frames; frame == all - 1)
                    fprintf(stderr, "%d of %d frames drawn, %d draw calls and %d quads each\n", drawn, all, calls / drawn,
                        quads / drawn);
            },
            [](int milliseconds) { SDL_WaitEventTimeout(nullptr, milliseconds); });
    }

    scenes::Measurement run;
    std::unique_ptr<Platform> platform = makePlatform({{"--package=" GAME_FILES}});
    SdlWindow& window = dynamic_cast<SdlWindow&>(platform->window());
    Renderer renderer;
    Stage stage{window, renderer};
    Services services{*platform, stage, {FormFactor::Phone, {960, 640}, 1}, "en"};
    Resources& resources = services.resources;
};
