#pragma once
#include <map>
#include <optional>
#include <string>

namespace practice {
// The faults that tests have asked for, and how often each of them will still happen. practice/README.md says what they do.
struct Faults {
    enum class Login { Refuse, Silent, Odd, Unreadable };
    struct Reply {
        std::optional<int> code; // empty: the request is carried out, but its reply is lost with the link
        int times = 0;
    };

    struct Payment {
        std::string status;
        int times = 0;
    };

    Login login = Login::Refuse; // what happens to the next logins
    int logins = 0; // to how many of them
    std::map<int, Reply> replies; // by the type of the request
    Payment payment; // how orders are answered, without any credits

    std::optional<Login> nextLogin() { return logins > 0 ? (--logins, std::optional(login)) : std::nullopt; }
    std::optional<Reply> nextReply(int type)
    {
        const auto found = replies.find(type);
        if (found == replies.end() || found->second.times <= 0)
            return std::nullopt;
        --found->second.times;
        return found->second;
    }
};
}
