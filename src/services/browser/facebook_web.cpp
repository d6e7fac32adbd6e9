#include "services/browser/facebook_web.h"
#include "services/browser/page_functions.h"
#include <algorithm>
#include <fmt/format.h>

namespace {
constexpr int CURRENCY_TIMEOUT = 3000; // ms: the store can do without

HttpRequest formWithFile(std::string url, std::initializer_list<std::pair<std::string_view, std::string_view>> fields,
    std::string_view fileName, std::string_view fileType, const Bytes& file)
{
    std::string boundary = "part-of-the-form";
    const auto contains = [&](std::string_view text) { return text.find(boundary) != text.npos; };
    while (contains(file) || std::any_of(fields.begin(), fields.end(), [&](const auto& field) { return contains(field.second); }))
        boundary += '-';
    HttpRequest request{std::move(url), "POST", {{"Content-Type", "multipart/form-data; boundary=" + boundary}}};
    for (const auto& [name, value] : fields)
        request.body += fmt::format("--{}\r\nContent-Disposition: form-data; name=\"{}\"\r\n\r\n{}\r\n", boundary, name, value);
    request.body
        += fmt::format("--{0}\r\nContent-Disposition: form-data; name=\"{1}\"; filename=\"{1}\"\r\nContent-Type: {2}\r\n\r\n",
            boundary, fileName, fileType);
    request.body += file;
    request.body += "\r\n--" + boundary + "--\r\n";
    return request;
}
}

void FacebookWeb::logIn(const std::string&, Done done)
{
    m_permission.reset(); // the page may never answer it, and the login's questions of the same names would wait for that
    m_question.emplace();
    m_page.login(*m_question, std::move(done));
}

void FacebookWeb::fetchProfile(std::function<void(std::optional<Profile>)> done)
{
    m_question.emplace();
    if (!isLoggedIn())
        return m_loop.nextFrame(*m_question, [done = std::move(done)] { done(std::nullopt); });
    const auto answer = [this, done = std::move(done)](const std::string& currency) {
        m_question.reset(); // the other answer is not wanted any more
        done(Profile{m_page.me()->id, m_page.me()->name, currency});
    };
    // A page that answers without a currency means dollars; with a silent page the currency stays unknown.
    m_loop.after(CURRENCY_TIMEOUT, *m_question, [answer] { answer(""); });
    m_bridge.call(PageCall::GET_CURRENCY, *m_question,
        [answer](const std::optional<FacebookCurrency>& currency) { answer(currency ? currency->userCurrency : "USD"); });
}

void FacebookWeb::checkForPublishPermission(const Lifetime& owner, Done done)
{
    m_log.info("checkForPublishPermission: publish_actions");
    const Done answer = owner.bind(std::move(done));
    m_permission.emplace();
    // The token of the last login ends after some hours, and the picture needs one that counts.
    m_page.login(*m_permission, [this, answer](bool) {
        m_bridge.call(PageCall::GET_PERMISSIONS, *m_permission,
            [answer](const std::optional<FacebookPermissions>& given) { answer(given && given->mayPublish); });
    });
}

void FacebookWeb::postToFeed(const FeedPost& post)
{
    m_bridge.call(
        PageCall::PUBLISH, m_lifetime,
        [this](const std::optional<Success>& answer) {
            m_log.debug("publish response: {any}", {{"any", answer.has_value()}});
        },
        post);
}

void FacebookWeb::uploadImage(const std::string& message, const Bytes& png, const Lifetime& owner, Done done)
{
    constexpr std::string_view FileName = "FILE";
    const auto token = accessToken();
    auto request = formWithFile(m_config.graphRoot() + "me/photos",
        {{"access_token", token}, {"message", message}, {"fileName", FileName}}, FileName, "image/png", png);
    m_calls.send(std::move(request), owner, [this, done = std::move(done)](const HttpResponse& response) {
        m_log.debug("the picture has been answered: {status} {error}", {{"status", response.status}, {"error", response.error}});
        done(response.status >= 200 && response.status < 400);
    });
}
