#pragma once
#include "platform/http.h"
#include <vector>

// Keeps what was asked and answers when the test says so.
class FakeHttp final : public Http {
public:
    struct Call {
        HttpRequest request;
        Done done;
        Progress progress;
    };
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override
    {
        calls.push_back({std::move(request), std::move(done), std::move(progress)});
        return std::make_unique<HttpCall>();
    }
    // Answers the oldest call that waits.
    void answer(int status, Bytes body = {}, std::string error = {})
    {
        const auto done = calls.at(answered++).done;
        done({status, std::move(error), {}, std::move(body)});
    }
    const HttpRequest& last() const { return calls.back().request; }

    std::vector<Call> calls;
    std::size_t answered = 0;
};
