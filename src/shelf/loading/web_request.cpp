#include "shelf/loading/web_request.h"
#include "core/secrets.h"
#include "core/text.h"
#include "shelf/core/base64.h"
#include "shelf/loading/packaged_http.h"
#include <algorithm>

namespace {
std::map<std::string, std::string>& savedLogins() // by address
{
    static std::map<std::string, std::string> logins;
    return logins;
}

bool has(const HttpHeaders& headers, std::string_view name)
{
    return std::any_of(headers.begin(), headers.end(), [&](const auto& header) { return lowerCase(header.first) == name; });
}
}

std::pair<std::string, std::string> basicAuthorization(std::string_view user, std::string_view password)
{
    const auto login = Base64::encode(std::string(user) + ":" + std::string(password));
    hideFromLog(password);
    hideFromLog(login);
    return {"Authorization", "Basic " + login};
}

WebRequest::WebRequest(Http& http, std::string url)
    : m_http(http)
    , m_url(std::move(url))
{
    if (const auto saved = savedLogins().find(m_url); saved != savedLogins().end())
        m_authorization = saved->second;
}

void WebRequest::clearSessionAuthCache()
{
    savedLogins().clear();
}

WebRequest& WebRequest::authenticateWith(std::string_view user, std::string_view password, bool saveForSession)
{
    m_authorization = basicAuthorization(user, password).second;
    if (saveForSession)
        savedLogins()[m_url] = m_authorization;
    return *this;
}

WebRequest& WebRequest::setVariable(const std::string& name, std::string value)
{
    m_variables[name] = std::move(value);
    return *this;
}

bool WebRequest::isAuthenticated() const
{
    return !m_authorization.empty() || has(requestHeaders, "authorization");
}

void WebRequest::send(Done done, Http::Progress progress)
{
    HttpRequest request{m_url, method, requestHeaders, requestData};
    if (!m_authorization.empty() && !has(requestHeaders, "authorization"))
        request.headers.insert(request.headers.begin(), {"Authorization", m_authorization});
    auto type = contentType;
    if (const auto form = requestData.empty() ? writeVariables(m_variables) : ""; !form.empty() && method == "GET") {
        request.url += (m_url.find('?') == m_url.npos ? "?" : "&") + form;
    } else if (!form.empty()) {
        request.body = form;
        if (type.empty())
            type = "application/x-www-form-urlencoded";
    }
    if (!type.empty() && !has(requestHeaders, "content-type"))
        request.headers.emplace_back("Content-Type", type);
    m_call = m_http.send(
        std::move(request),
        [this, done = std::move(done)](HttpResponse response) {
            m_status = response.status;
            done(bodyOf(std::move(response)));
        },
        std::move(progress));
}
