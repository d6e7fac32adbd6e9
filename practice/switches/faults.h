#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace practice {
// The faults that tests have asked for, and how often each of them will still happen. practice/README.md says what they do.
// Each next...() returns the fault that happens now, if there is one, and counts it.
struct Faults {
    enum class Login { Refuse, Silent };
    struct Reply {
        bool isLost = false; // the request is carried out, but the link closes without a reply
        int code = -1; // otherwise the request fails with it
        int times = 0;
    };
    struct Payment {
        std::string status;
        int times = 0;
    };
    struct Service {
        std::string path; // any part of it
        int status = 0; // 0: it answers as usual
        std::int64_t delay = 0; // ms
        int times = 0;
        bool isCarriedOut = false; // the call is carried out, and only its answer is a failure
    };

    Login login = Login::Refuse; // what happens to the next logins
    int logins = 0; // to how many of them
    std::map<int, Reply> replies; // by the type of the request
    Payment payment; // how orders are answered, without any credits
    std::int64_t cashDelay = 0; // ms until the next purchase at the devices' shop is paid
    std::vector<Service> services;

    std::optional<Login> nextLogin() { return happens(logins) ? std::optional(login) : std::nullopt; }
    std::optional<Reply> nextReply(int type)
    {
        const auto found = replies.find(type);
        return found != replies.end() && happens(found->second.times) ? std::optional(found->second) : std::nullopt;
    }
    std::optional<std::string> nextPayment() { return happens(payment.times) ? std::optional(payment.status) : std::nullopt; }
    std::optional<Service> nextService(const std::string& path)
    {
        for (auto& service : services)
            if (path.find(service.path) != std::string::npos && happens(service.times))
                return service;
        return std::nullopt;
    }

private:
    static bool happens(int& times) { return times > 0 && times-- > 0; }
};
}
