#pragma once
#include "platform/http_reports.h"
#include <doctest/doctest.h>

// Answers only when the test says so. A call that was dropped gets no answer, as on every platform.
class SlowHttp final : public Http {
public:
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override
    {
        struct Call final : HttpCall {
            std::shared_ptr<HttpReports> reports;
        };
        auto call = std::make_unique<Call>();
        call->reports = std::make_shared<HttpReports>(HttpReports{std::move(done), std::move(progress)});
        requests.push_back(request);
        m_calls.emplace_back(request.url, call->reports);
        return call;
    }
    std::string running() const // addresses with blanks between them
    {
        std::string all;
        for (const auto& [url, reports] : m_calls)
            if (!reports.expired())
                all += (all.empty() ? "" : " ") + url;
        return all;
    }
    void progress(std::string_view url, std::uint64_t loaded, std::uint64_t total)
    {
        if (const auto reports = find(url)->second.lock(); reports->progress)
            reports->progress(loaded, total);
    }
    void answer(std::string_view url, int status, Bytes body = {})
    {
        const auto call = find(url);
        const auto reports = call->second.lock();
        m_calls.erase(call); // its owner may keep it, but it is answered only once
        reports->done({status, status == 0 ? "no answer" : "", {}, std::move(body)});
    }

    std::vector<HttpRequest> requests;

private:
    using Calls = std::vector<std::pair<std::string, std::weak_ptr<HttpReports>>>;
    Calls::iterator find(std::string_view url)
    {
        const auto call = std::find_if(
            m_calls.begin(), m_calls.end(), [&](const auto& each) { return each.first == url && !each.second.expired(); });
        REQUIRE(call != m_calls.end());
        return call;
    }
    Calls m_calls;
};
