#pragma once
#include "platform/headless/temporary_folder.h"
#include "practice/practice_server.h"
#include "services/rest/json_fields.h"
#include "testing/test_clock.h"

// Where one of these stands first, as a member, a base or a variable, the whole test runs twice: with a server that is as kind as
// usual, and with a literal one. Such a test has loops in place of SUBCASEs, which would meet only the kind server.
struct BothManners {
    BothManners();
    ~BothManners() { isLiteral = false; }
    static inline bool isLiteral = false; // counts for each World that is made now
};

// The practice server of a test. Each process has its own address, since the port of the game server is fixed.
class World {
public:
    World();
    void restartServer();
    void moveClock(std::int64_t milliseconds);
    // Calls a web service. Returns the status and the body.
    std::pair<int, std::string> call(const std::string& method, const std::string& path, const std::string& body,
        const std::string& token = {}, const std::string& type = "application/json");
    Json turnSwitch(const std::string& name, const Json& body); // tells the server what shall happen; returns its answer
    bool hasNoFaultLeft(); // each fault of the switch "rest" has met its request, which may still wait for the answer
    // The same for the switches "player" and "gift".
    Json setPlayer(std::int64_t user, Json body);
    void give(std::int64_t user, Json gift);

    TestClock clock;
    TemporaryFolder folder;
    practice::ServerSettings settings; // with the addresses
    std::unique_ptr<practice::PracticeServer> server;
};
int connectedSocket(const practice::Address& address);
