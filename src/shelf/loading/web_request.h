#pragma once
#include "core/result.h"
#include "platform/http.h"
#include "shelf/loading/variables.h"

// One request to one address, with a login if it needs one.
class WebRequest {
public:
    WebRequest(Http& http, std::string url); // with the login that was last saved for this very address
    static void clearSessionAuthCache();

    WebRequest& authenticateWith(std::string_view user, std::string_view password, bool saveForSession = true);
    WebRequest& setVariable(const std::string& name, std::string value); // not sent if there is requestData
    using Done = std::function<void(Result<Bytes>)>;
    void send(Done done, Http::Progress progress = {}); // calls off the last request if it has no answer yet
    void close() { m_call.reset(); }

    bool isAuthenticated() const;
    const std::string& url() const { return m_url; }
    int status() const { return m_status; } // of the last answer

    std::string method = "GET"; // GET sends the variables in the address
    HttpHeaders requestHeaders; // an "Authorization" here replaces any other login
    std::string contentType = {}; // empty: the type of a form, if variables are sent in the body
    Bytes requestData;

private:
    Http& m_http;
    std::string m_url, m_authorization;
    Variables m_variables;
    int m_status = 0;
    std::unique_ptr<HttpCall> m_call;
};

// The header "Authorization" of HTTP's basic scheme. From then on no log shows what it holds.
std::pair<std::string, std::string> basicAuthorization(std::string_view user, std::string_view password);
