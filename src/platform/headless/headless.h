#pragma once
#include "platform/headless/headless_device.h"
#include "platform/headless/headless_page.h"
#include "platform/platform.h"
#include <cstdint>
#include <string>
#include <vector>

struct Screenshot {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba; // rows from the top
    bool save(const std::string& path) const; // as PNG; makes the folders
};

struct HeadlessOptions {
    int width = 960, height = 640;
    bool tablet = false;
    std::string storage = {}; // folder for storage and cache; if empty, a new one that is removed at the end
    std::vector<std::string> arguments = {}; // launch parameters; "--hosted" puts a HeadlessPage around the game
};

// The platform for tests. It has no screen, and only the test moves its clock. It really draws, off-screen, and files and
// network are real, too.
class HeadlessPlatform : public Platform {
public:
    HeadlessDevice& device() override = 0;
    HeadlessPage* hostPage() override = 0;
    // Lets the time pass frame by frame (1/60 s each), as if the app ran: timers, reports, drawing.
    virtual void pass(std::int64_t milliseconds) = 0;
    // Turns the loop without moving the clock, until `done` or the real time runs out; for answers from the network.
    virtual bool waitFor(const std::function<bool()>& done, int realMilliseconds = 300'000) = 0;
    virtual void setFrames(Frames* frames) = 0; // pass() advances and draws them
    virtual Screenshot picture() = 0; // draws one frame now
    virtual int framesDrawn() const = 0;
    virtual void setStorageKept(bool isKept) = 0; // false: what is stored does not outlast this run, as in some browsers
    virtual bool hasEnded() const = 0; // the app has asked to exit, or the person closed it

    // These do what a person's hand does. Positions are in window pixels. `pointer` is 0 for the mouse, and fingers count from 1.
    virtual void press(Point position, int pointer = 0) = 0;
    virtual void moveTo(Point position, int pointer = 0) = 0;
    virtual void release(Point position, int pointer = 0) = 0;
    void tap(Point position)
    {
        press(position);
        release(position);
    }
    virtual void key(int code, char32_t character = 0) = 0; // presses the key and releases it
    virtual void type(const std::string& text) = 0;
    virtual void back() = 0;
    virtual void resize(int width, int height) = 0;
    virtual void setActive(bool active) = 0;
};
std::unique_ptr<HeadlessPlatform> makeHeadlessPlatform(HeadlessOptions options = {});
