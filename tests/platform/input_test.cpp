#include "platform/headless/headless.h"
#include "platform/sdl_keys.h"
#include "platform/sdl_window.h"
#include <doctest/doctest.h>

TEST_CASE("platform: the mouse hovers and is pointer 0, fingers count from 1 and take free numbers again")
{
    const auto platform = makeHeadlessPlatform();
    std::string heard;
    Lifetime owner;
    platform->window().on(POINTER, owner, [&](const PointerEvent& event) {
        heard += std::to_string(event.id) + "hbmec"[static_cast<int>(event.phase)]
            + std::to_string(static_cast<int>(event.position.x)) + ' ';
    });
    platform->moveTo({10, 5});
    SDL_Event leave{.type = SDL_WINDOWEVENT};
    leave.window.event = SDL_WINDOWEVENT_LEAVE;
    auto& window = static_cast<SdlWindow&>(platform->window());
    platform->press({10, 5});
    window.handle(leave); // what is dragged stays with the mouse
    platform->moveTo({12, 5});
    platform->release({12, 5});
    window.handle(leave);
    platform->press({480, 5}, 70);
    platform->press({240, 5}, 80);
    platform->release({480, 5}, 70);
    platform->press({120, 5}, 90);
    platform->moveTo({240, 9}, 80);
    CHECK(heard == "0h10 0b10 0m12 0e12 0h-1 1b480 2b240 1e480 1b120 2m240 ");
}

TEST_CASE("platform: Ctrl+V and the key of the console work on keyboards of all languages")
{
    const struct {
        SDL_Scancode place;
        SDL_Keycode written;
        int code;
    } cases[]{
        {SDL_SCANCODE_PERIOD, SDLK_v, 'V'}, // Dvorak
        {SDL_SCANCODE_V, 0x3C9, 'V'}, // Greek
        {SDL_SCANCODE_GRAVE, 0xB2, KeyCode::BACK_QUOTE}, // French
        {SDL_SCANCODE_GRAVE, SDLK_BACKSLASH, KeyCode::BACK_QUOTE}, // Italian
    };
    for (const auto& [place, written, code] : cases)
        CHECK(keyCode({.scancode = place, .sym = written}) == code);
}

TEST_CASE("platform: a swipe moves contents the way that the system is set to, also to the side")
{
    const auto platform = makeHeadlessPlatform();
    WheelEvent heard{};
    Lifetime owner;
    platform->window().on(WHEEL, owner, [&](const WheelEvent& event) { heard = event; });
    for (const Uint32 direction : {SDL_MOUSEWHEEL_NORMAL, SDL_MOUSEWHEEL_FLIPPED}) {
        SDL_Event swipe{.type = SDL_MOUSEWHEEL};
        swipe.wheel.direction = direction;
        swipe.wheel.preciseX = 0.5f; // to the right: the contents go to the left
        swipe.wheel.preciseY = 2;
        static_cast<SdlWindow&>(platform->window()).handle(swipe);
        CHECK(heard.steps == 2);
        CHECK(heard.sideways == -0.5f);
    }
}

TEST_CASE("platform: Escape is Back, and an app in which nobody takes it ends")
{
    const auto platform = makeHeadlessPlatform();
    int backs = 0;
    {
        Lifetime console, game;
        platform->window().on(BACK, game, [&](const DeviceKeyEvent& event) {
            ++backs;
            event.stopped = true;
        });
        platform->key(KeyCode::ESCAPE);
        platform->back();
        platform->window().on(
            KEY, console, [](const KeyEvent& event) { event.stopped = true; }, 1);
        platform->key(KeyCode::ESCAPE);
    }
    CHECK(backs == 2);
    CHECK(!platform->hasEnded());
    platform->key(KeyCode::ESCAPE);
    CHECK(platform->hasEnded());
}

TEST_CASE("platform: text comes only while the keyboard is shown")
{
    const auto platform = makeHeadlessPlatform();
    std::string heard;
    Lifetime owner;
    platform->window().on(TEXT, owner, [&](const TextEvent& event) { heard += event.text; });
    platform->type("a");
    platform->window().showKeyboard(TextInputKind::Default, {});
    platform->type("é");
    platform->window().hideKeyboard();
    platform->type("b");
    CHECK(heard == "é");
}
