#pragma once
#include "platform/http.h"
#include "shell/unlucky_server.h"

struct Services;

// What a player has asked for his account, and what the screen has told him of it, held against what the server has: never "no"
// for what has happened, never "done" for what has not, no doubt left that a login could have ended, and no account of which he
// is told that does not open with the password that he has typed last.
class WordGiven final {
public:
    explicit WordGiven(UnluckyServer& server)
        : m_server(server)
    {
    }
    bool asked(const HttpRequest& request); // by the game; whether it is for a new account or password
    void typed(std::string password) { m_typed = std::move(password); } // a new one, which he sends now
    void read(Services& services); // what has come to the screen since the last time
    void changedElsewhere(); // the account, by somebody else or in another window: he cannot know yet
    void settled(std::int64_t userId); // he is logged in, and nothing has failed since

private:
    bool hasHappened(); // what he has asked for last

    UnluckyServer& m_server;
    struct Login {
        std::string email, password;
        std::string path; // of the service that is asked
        bool operator==(const Login&) const = default;
    };
    Login m_wanted, m_tried;
    bool m_wasThere = false; // such an account, before he asked
    bool m_isInDoubt = false;
    bool m_isStale = false; // what he may still be told, by a notice that has waited
    std::string m_typed; // the new password that he thinks of
    std::set<std::string> m_told; // stands on the screen
};
