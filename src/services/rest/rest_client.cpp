#include "services/rest/rest_client.h"
#include "core/addresses.h"
#include "core/log.h"
#include "core/secrets.h"
#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

namespace {
const Logger& log()
{
    static const Logger logger("RestClient");
    return logger;
}

// Masks every value whose name is not listed here as harmless. So no log shows a new field by mistake.
void mask(Json& json, bool isHarmless)
{
    static constexpr std::string_view Harmless[]{"accountTypeId", "actionCode", "applicationId", "casinoId", "code", "country",
        "countryCode", "currency", "deviceType", "error", "gameId", "language", "languageCode", "languages", "loginType", "nodes",
        "overlays", "product", "products", "segmentId", "status", "timezoneOffset"};
    if (!json.is_structured() && !json.is_null() && !isHarmless)
        json = "***";
    else if (json.is_array())
        for (auto& element : json)
            mask(element, isHarmless);
    else if (json.is_object())
        for (auto& [name, value] : json.items())
            mask(value, std::find(std::begin(Harmless), std::end(Harmless), name) != std::end(Harmless));
}
// On one line, with broken characters replaced.
std::string textOf(const Json& json)
{
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
std::string masked(Json json)
{
    mask(json, false);
    return json.is_null() ? "" : textOf(json);
}
// Masks the numbers in a path, since many are the ids of players.
std::string maskedPath(const std::string& path)
{
    std::string masked;
    for (std::size_t start = 0, end; start < path.size(); start = end) {
        end = std::min(path.find('/', start + 1), path.size());
        const bool isNumber = path.find_first_not_of("0123456789", start + 1) >= end;
        masked += isNumber ? "/***" : path.substr(start, end - start);
    }
    return masked;
}

Json parse(const std::string& text)
{
    // What lies deeper is left out: nothing here is so deep, and walking it would use up the stack.
    const auto isShallow = [](int depth, Json::parse_event_t, Json&) { return depth < 50; };
    return Json::parse(text, isShallow, false, true); // without exceptions, and with comments allowed
}

// For logs and messages. What was to be JSON and is cut off may still hold a token.
std::string describe(const std::string& body, const Json& json)
{
    if (!json.is_discarded())
        return masked(json);
    return body.find_first_of("{[") == body.npos ? withoutSecrets(body).substr(0, 200) : "unreadable JSON";
}

// What the services say when they refuse.
struct ErrorBody {
    std::string message;
    std::vector<std::string> details;
    static constexpr auto fields()
    {
        return std::tuple{field("message", &ErrorBody::message), field("details", &ErrorBody::details)};
    }
};

std::string errorOf(const HttpResponse& response, const Json& json)
{
    if (response.status == 0)
        return "no answer: " + response.error;
    if (response.status <= 299)
        return json.is_discarded() ? "could not parse server response: " + describe(response.body, json) : "";
    ErrorBody refusal;
    readJson(json, refusal);
    if (refusal.message.empty())
        return "unknown error:" + describe(response.body, json);
    return refusal.details.empty() ? refusal.message : fmt::format("{} ({})", refusal.message, fmt::join(refusal.details, ", "));
}
}

// Returns whether the services refuse what they were asked for. They always say why. Other answers come from somebody between
// them and the player, such as a hotel's network, or while a service is being moved.
static bool isRefusal(int status, const Json& json)
{
    static constexpr std::array NotNow{407, 408, 425, 429}; // the same may be answered later
    ErrorBody refusal;
    readJson(json, refusal);
    return status >= 400 && status < 500 && !refusal.message.empty()
        && std::find(NotNow.begin(), NotNow.end(), status) == NotNow.end();
}

void RestClient::setServer(const std::string& scheme, const std::string& host, const std::string& port, std::string staticToken)
{
    m_root = scheme + "://" + host + ":" + port;
    m_staticToken = std::move(staticToken);
    hideFromLog(m_staticToken);
    log().info("initialize REST server root: {serverRoot}", {{"serverRoot", m_root}});
}

std::int64_t RestClient::applicationTokenLeft() const
{
    return std::max<std::int64_t>(m_session.applicationToken.end - m_clock.uptime(), 0);
}

const std::string& RestClient::token() const
{
    if (applicationTokenLeft() > 0)
        return m_session.applicationToken.text;
    if (!m_session.applicationToken.text.empty())
        log().info("app token expired, falling back to static");
    return m_staticToken;
}

void RestClient::send(
    Method method, const std::string& path, QueryValues query, const Body& body, const Lifetime& owner, Answer answer)
{
    Json written;
    if (body.write)
        body.write(written);
    if (m_root.empty())
        log().error("Please initialize RestClient before invoking service calls.");
    const auto shownPath = maskedPath(path);
    log().debug("invoke REST service {path} {body}", {{"path", shownPath}, {"body", masked(written)}});

    send({method, path, std::move(query), body.write ? textOf(written) : body.text}, owner, std::move(answer));
}

HttpRequest RestClient::requestOf(const Outgoing& call) const
{
    auto query = call.query;
    query.emplace_back("X_ApplicationToken", call.method == Method::CreateWithStaticToken ? m_staticToken : token());
    query.emplace_back("X_Accept", "application/json");
    HttpRequest request{m_root + call.path};
    for (char separator = '?'; const auto& [name, value] : query) {
        request.url += separator + percentEncoded(name) + "=" + percentEncoded(value);
        separator = '&';
    }
    request.sizeLimit = 8 << 20; // 8 MB
    if (call.method != Method::Find) {
        request.method = "POST";
        request.headers = {{"Content-Type", "application/json"}};
        request.body = call.body;
    }
    if (call.method == Method::Update || call.method == Method::Destroy)
        request.headers.emplace_back("X-HTTP-Method-Override", call.method == Method::Update ? "PUT" : "DELETE");
    return request;
}

void RestClient::send(const Outgoing& call, const Lifetime& owner, Answer answer)
{
    const auto start = m_clock.now();
    const bool hasToken = applicationTokenLeft() > 0;
    m_calls.send(requestOf(call), owner,
        [this, call, shownPath = maskedPath(call.path), start, hasToken, &owner, answer = std::move(answer)](
            const HttpResponse& response) {
            log().debug("{path}: status {status} after {time} ms",
                {{"path", shownPath}, {"status", response.status}, {"time", m_clock.now() - start}});
            // It may be the token that is refused, and not what the call asks for.
            const bool isAboutToken
                = response.status == 401 && call.method != Method::CreateWithStaticToken && !(call.isSecond && hasToken);
            if (isAboutToken && !call.isSecond && m_renew) {
                log().info("{path}: the token is refused", {{"path", shownPath}});
                auto again = call;
                again.isSecond = true;
                return m_renew(owner.bind([this, again = std::move(again), &owner, answer] { send(again, owner, answer); }));
            }
            const auto json = response.body.empty() ? Json::object() : parse(response.body);
            auto error = errorOf(response, json);
            if (error.empty())
                return answer(&json);
            const auto status = response.status == 0 ? "" : fmt::format(" (HTTP status {})", response.status);
            log().warn("{path} failed: {message}{status}", {{"path", shownPath}, {"message", error}, {"status", status}});
            answer(Failure{std::move(error), !isAboutToken && isRefusal(response.status, json)});
        });
}

void RestClient::begin(const LoginReply& login)
{
    const auto token = [&](const LoginReply::Token& sent) {
        hideFromLog(sent.encryptedToken);
        return Token{sent.encryptedToken, m_clock.uptime() + boundedMilliseconds(sent.timeToLive)};
    };
    hideFromLog(login.accountSessionId.value);
    m_session = {token(login.applicationToken), token(login.loginToken), login.loginUser, login.accountSessionId.value};
}

void RestClient::setApplicationToken(std::string text, std::int64_t timeToLive)
{
    hideFromLog(text);
    m_session.applicationToken = {std::move(text), m_clock.uptime() + boundedMilliseconds(timeToLive)};
}
