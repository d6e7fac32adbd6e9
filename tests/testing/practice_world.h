#pragma once
#include "platform/headless/temporary_folder.h"
#include "practice/practice_server.h"
#include "testing/test_clock.h"

// The practice server, on an address of this process's own, for the port of the game server is fixed.
class World {
public:
    World();
    void restartServer();
    void moveClock(std::int64_t milliseconds);

    TestClock clock;
    TemporaryFolder folder;
    practice::ServerSettings settings;
    std::unique_ptr<practice::PracticeServer> server;
};
