#include "platform/web/web_http.h"
#include "platform/http_reports.h"
#include "platform/reports.h"
#include <emscripten.h>

namespace {
class WebCall final : public HttpCall {
public:
    WebCall(Loop& loop, std::uint64_t sizeLimit, HttpReports reports)
        : m_loop(loop)
        , m_sizeLimit(sizeLimit)
        , m_reports(std::make_shared<HttpReports>(std::move(reports)))
    {
    }
    ~WebCall() override;
    char* body(std::size_t size);
    void progress(double loaded, double total);
    void finish(int status, std::string_view text);

private:
    Loop& m_loop;
    std::uint64_t m_sizeLimit;
    std::shared_ptr<HttpReports> m_reports;
    Bytes m_body;
};
}

extern "C" {
void web_request(WebCall* self, const char* method, const char* url, const char* headers, const char* body, std::size_t size,
    int connectSeconds, int idleSeconds);
void web_drop(void* self);
EMSCRIPTEN_KEEPALIVE char* web_body(WebCall* self, std::size_t size)
{
    return self->body(size);
}
EMSCRIPTEN_KEEPALIVE void web_progress(WebCall* self, double loaded, double total)
{
    self->progress(loaded, total);
}
EMSCRIPTEN_KEEPALIVE void web_response(WebCall* self, int status, const char* text)
{
    self->finish(status, text);
}
}

WebCall::~WebCall()
{
    web_drop(this);
}

// Returns room for the next piece, or null if the answer grows too large.
char* WebCall::body(std::size_t size)
{
    const auto before = m_body.size();
    if (before + size > m_sizeLimit)
        return nullptr;
    m_body.resize(before + size);
    return m_body.data() + before;
}

void WebCall::progress(double loaded, double total)
{
    report(m_loop, std::weak_ptr(m_reports), [loaded, total](HttpReports& reports) {
        if (reports.progress)
            reports.progress(static_cast<std::uint64_t>(loaded), static_cast<std::uint64_t>(total));
    });
}

// `text` holds the headers, one a line, or the reason if there is no status.
void WebCall::finish(int status, std::string_view text)
{
    HttpResponse response;
    response.status = status;
    if (status == 0) {
        response.error = text;
    } else {
        response.body = std::move(m_body);
        for (std::size_t start = 0; start < text.size();) {
            const auto end = std::min(text.find('\n', start), text.size());
            if (auto header = splitHeader(text.substr(start, end - start)))
                response.headers.push_back(std::move(*header));
            start = end + 1;
        }
    }
    report(m_loop, std::weak_ptr(m_reports),
        [response = std::move(response)](HttpReports& reports) mutable { reports.done(std::move(response)); });
}

std::unique_ptr<HttpCall> WebHttp::send(HttpRequest request, Done done, Progress progress)
{
    auto call = std::make_unique<WebCall>(m_loop, request.sizeLimit, HttpReports{std::move(done), std::move(progress)});
    std::string headers;
    for (const auto& [name, value] : request.headers)
        headers += name + '\n' + value + '\n';
    web_request(call.get(), request.method.c_str(), request.url.c_str(), headers.c_str(), request.body.data(),
        request.body.size(), request.connectSeconds, request.idleSeconds);
    return call;
}
