#pragma once
#include "core/loop.h"
#include "platform/connection.h"
#include "platform/device.h"
#include "platform/device_font.h"
#include "platform/files.h"
#include "platform/host_page.h"
#include "platform/http.h"
#include "platform/sound_device.h"
#include "platform/window.h"
#include <memory>
#include <string>
#include <thread>
#include <vector>

// The app, as the frame loop sees it.
class Frames {
public:
    virtual ~Frames() = default;
    // Moves everything on by the time since the last frame and says whether the picture changed.
    virtual bool advance(double seconds) = 0;
    // True while something moves by itself. Otherwise the loop sleeps until an event or a timer is due.
    virtual bool isMoving() const = 0;
    virtual void draw() = 0; // into the current GL context
};

// What the machine offers. Each target has its own: native/, web/, and headless/ for tests.
class Platform {
public:
    virtual ~Platform() = default;
    virtual Loop& loop() = 0;
    virtual Window& window() = 0;
    virtual Files& files() = 0;
    virtual Http& http() = 0;
    virtual Network& network() = 0;
    virtual SoundDevice& sound() = 0;
    virtual Device& device() = 0;
    virtual DeviceFont* font() { return nullptr; } // if null, characters that the packaged fonts lack are left out
    virtual HostPage* hostPage() { return nullptr; } // null if there is no page around the game
    virtual unsigned threads() const { return std::thread::hardware_concurrency(); } // for work beside the main thread
    // Runs until exit() is called or the window is closed, and returns true. In a page and in a test it returns false at once,
    // and the browser or the test asks for each frame from then on.
    virtual bool run(Frames& frames) = 0;
    virtual bool canExit() const { return true; } // false in a page, which ends with its tab
    virtual void exit() = 0;
};

struct LaunchOptions {
    std::vector<std::string> arguments;
    std::string title = "Video Poker";
};
std::unique_ptr<Platform> makePlatform(LaunchOptions options);
