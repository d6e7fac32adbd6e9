#pragma once
#include "platform/headless/temporary_folder.h"
#include "practice/server_parts.h"
#include "services/rest/json_fields.h"
#include "testing/test_clock.h"
#include <optional>
#include <set>

// The practice server, in this process, with all that can happen to one in months.
class UnluckyServer final {
public:
    UnluckyServer();
    void restart();
    void loseData();
    void heal(); // loses no more replies, and lets every app in
    void configure(const Json& body); // what it tells each start of the game
    void loseReply(int choice); // the next one of this kind, and the link with it
    void giveTo(std::int64_t userId, int choice);

    std::set<std::string> openHands(std::int64_t userId);

    // Of branded accounts
    std::string emailOf(std::int64_t userId);
    bool opens(const std::string& email, const std::string& password) { return userOf(email, password) >= 0; }
    std::int64_t userOf(const std::string& email, const std::string& password); // -1: nobody
    void changePassword(const std::string& email, const std::string& password);
    bool signUp(std::int64_t guest, const std::string& email, const std::string& password); // false: the address is taken

    static constexpr int REPLIES = 5, GIFTS = 7; // to choose from
    TestClock clock;
    std::optional<practice::ServerParts> parts;

private:
    void turnSwitch(const std::string& name, const Json& body);

    TemporaryFolder m_folder;
};
