#include "shelf/loading/web_service.h"
#include "core/log.h"
#include <algorithm>
#include <fmt/format.h>

namespace {
const Logger& serviceLog()
{
    static const Logger logger("WebService");
    return logger;
}

// Queries may hold tokens.
std::string_view shown(const std::string& url)
{
    return std::string_view(url).substr(0, url.find('?'));
}

std::string_view meaning(int status)
{
    switch (status) {
    case 500:
        return ": Internal Server Error";
    case 501:
        return ": Not Implemented";
    case 502:
        return ": Bad Gateway";
    case 503:
        return ": Service Unavailable";
    case 504:
        return ": Gateway Timeout";
    default:
        return "";
    }
}
}

void WebService::callGET(std::string_view script, Pass onPass, Fail onFail, int seconds)
{
    add({std::string(script)}, std::move(onPass), std::move(onFail), seconds);
}

void WebService::callPOST(
    std::string_view script, const Variables& params, HttpHeaders headers, Pass onPass, Fail onFail, int seconds)
{
    headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
    add({std::string(script), "POST", std::move(headers), writeVariables(params)}, std::move(onPass), std::move(onFail), seconds);
}

void WebService::add(HttpRequest request, Pass onPass, Fail onFail, int seconds)
{
    if (!request.url.starts_with("http"))
        request.url = baseURL + request.url;
    serviceLog().info("{method}: {url}", {{"method", request.method}, {"url", shown(request.url)}});
    const auto call = m_calls.emplace(m_calls.end());
    call->request = std::move(request);
    call->onPass = std::move(onPass);
    call->onFail = std::move(onFail);
    call->seconds = seconds > 0 ? seconds : timeout;
    start(call);
}

void WebService::start(Calls::iterator call)
{
    call->untilTimeout.emplace();
    m_loop.after(call->seconds * 1000, *call->untilTimeout, [this, call] { fail(call, "requestTimeout"); });
    call->running = m_http.send(call->request, [this, call](HttpResponse response) { answer(call, std::move(response)); });
}

void WebService::answer(Calls::iterator call, HttpResponse response)
{
    // A second try costs little, so even some answers that seldom change get one.
    static constexpr int WorthRetrying[]{401, 403, 404, 405, 406, 408, 412, 500, 501, 502, 503};
    if (response.status == 0)
        return fail(call, "IO Error");
    if (response.status != 200)
        return fail(call, fmt::format("HTTPStatusEvent {}{}", response.status, meaning(response.status)),
            std::find(std::begin(WorthRetrying), std::end(WorthRetrying), response.status) != std::end(WorthRetrying));
    serviceLog().info(
        "Load Completed Successfully: {url}, {size} bytes", {{"url", shown(call->request.url)}, {"size", response.body.size()}});
    Calls ended; // keeps the call until its callback has returned, even if that destroys this service
    ended.splice(ended.end(), m_calls, call);
    call->untilTimeout.reset();
    const auto alive = m_lifetime.watch();
    if (call->onPass)
        call->onPass(response.body);
    if (!alive.expired())
        tell(RESPONSE, response.body);
}

void WebService::fail(Calls::iterator call, const std::string& message, bool mayRetry)
{
    const bool retries = mayRetry && call->retries-- > 0;
    serviceLog().log(retries ? LogLevel::Warning : LogLevel::Error, "Error: '{msg}' on {url}",
        {{"msg", message}, {"url", shown(call->request.url)}});
    if (retries)
        return start(call);
    Calls ended; // keeps the call until its callback has returned, even if that destroys this service
    ended.splice(ended.end(), m_calls, call);
    call->untilTimeout.reset();
    call->running.reset();
    const auto alive = m_lifetime.watch();
    if (call->onFail)
        call->onFail();
    if (!alive.expired())
        tell(ERROR, message);
}
