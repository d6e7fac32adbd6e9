#pragma once
#include "core/clock.h"
#include "practice/settings.h"
#include <thread>

namespace practice {
struct ServerParts;

// Everything that the game talks to, in one object: the game server, the web services and the files.
class PracticeServer {
public:
    // Opens the data file and both ports; throws std::runtime_error when one cannot be had.
    PracticeServer(const ServerSettings& settings, const Clock& clock);
    ~PracticeServer();

    const Address& web() const { return m_web; }
    const Address& game() const { return m_game; }

    void run(); // serves until `stop`, which any thread may call
    void stop();
    void start(); // serves on a thread of its own, until this object ends
    void clockMoved(); // for tests: returns when all that is due by now has been done

private:
    Address m_web, m_game;
    std::unique_ptr<ServerParts> m_parts;
    std::thread m_thread;
};
}
