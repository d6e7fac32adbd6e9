#include "platform/native/curl_transfer.h"
#include "core/addresses.h"
#include "platform/reports.h"
#include <fmt/format.h>

CurlTransfer::CurlTransfer(Loop& loop, HttpRequest request, std::weak_ptr<HttpReports> reports)
    : m_loop(loop)
    , m_request(std::move(request))
    , m_reports(std::move(reports))
    , m_handle(curl_easy_init())
{
    // Browsers escape what no address may hold, such as a blank in a name that a service has given, and the library does not.
    set(CURLOPT_URL, percentEncoded(m_request.url, "-._~:/?#[]@!$&'()*+,;=%").c_str());
    for (const auto* thisMachine : {"://127.", "://localhost"})
        if (m_request.url.find(thisMachine) != std::string::npos)
            set(CURLOPT_PROXY, ""); // no proxy leads there, whatever the environment says
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(m_request.connectSeconds));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(m_request.idleSeconds));
    set(CURLOPT_MAXAGE_CONN, 5L); // After a change of network an older connection is dead, and nobody tells.
    set(CURLOPT_ACCEPT_ENCODING, ""); // accepts every compression that the library can unpack
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // never wait for a name that is still being looked up
    set(CURLOPT_ERRORBUFFER, m_error);
    setMethod();
    setHeaders();

    // The library gives the number of bytes as a product, of which the first value is always 1.
    using Receive = std::size_t (*)(char*, std::size_t, std::size_t, CurlTransfer*);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, Receive([](char* data, std::size_t, std::size_t size, CurlTransfer* self) {
        return self->header({data, size});
    }));
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION, Receive([](char* data, std::size_t, std::size_t size, CurlTransfer* self) {
        return self->body({data, size});
    }));
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_XFERINFOFUNCTION,
        curl_xferinfo_callback([](void* self, curl_off_t total, curl_off_t loaded, curl_off_t, curl_off_t) {
            static_cast<CurlTransfer*>(self)->progress(static_cast<std::uint64_t>(loaded), static_cast<std::uint64_t>(total));
            return 0;
        }));
}

void CurlTransfer::setMethod()
{
    if (m_request.method == "HEAD")
        set(CURLOPT_NOBODY, 1L);
    else if (m_request.method != "GET" || !m_request.body.empty()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_request.body.size()));
        set(CURLOPT_POSTFIELDS, m_request.body.data());
        if (m_request.method != "POST")
            set(CURLOPT_CUSTOMREQUEST, m_request.method.c_str());
    }
}

void CurlTransfer::setHeaders()
{
    const auto add = [this](const std::string& line) { m_headers.reset(curl_slist_append(m_headers.release(), line.c_str())); };
    add("Expect:"); // otherwise large bodies wait a second for an answer that many servers never give
    for (const auto& [name, value] : m_request.headers)
        add(value.empty() ? name + ";" : name + ": " + value); // the library wants an empty value written as ";"
    set(CURLOPT_HTTPHEADER, m_headers.get());
}

std::size_t CurlTransfer::header(std::string_view line)
{
    if (line.starts_with("HTTP/"))
        m_response.headers.clear(); // the headers before this line were those of a redirection
    else if (auto header = splitHeader(line))
        m_response.headers.push_back(std::move(*header));
    return line.size();
}

std::size_t CurlTransfer::body(std::string_view bytes)
{
    if (m_response.body.size() + bytes.size() > m_request.sizeLimit) {
        m_response.error = fmt::format("more than {} bytes", m_request.sizeLimit);
        return 0; // ends the transfer
    }
    m_response.body += bytes;
    return bytes.size();
}

// At most one report is under way, with the newest figures.
void CurlTransfer::progress(std::uint64_t loaded, std::uint64_t total)
{
    const bool hasLoaded = m_amount->loaded.exchange(loaded) != loaded, hasNewTotal = m_amount->total.exchange(total) != total;
    if ((!hasLoaded && !hasNewTotal) || m_amount->isReportUnderWay.exchange(true))
        return;
    report(m_loop, m_reports, [amount = m_amount](HttpReports& reports) {
        amount->isReportUnderWay = false;
        if (reports.progress)
            reports.progress(amount->loaded, amount->total);
    });
}

void CurlTransfer::finish(CURLcode result)
{
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(handle(), CURLINFO_RESPONSE_CODE, &status);
        m_response.status = static_cast<int>(status);
    } else {
        const auto reason = !m_response.error.empty() ? m_response.error : *m_error ? m_error : curl_easy_strerror(result);
        m_response = {0, reason, {}, {}};
    }
    report(m_loop, m_reports,
        [response = std::move(m_response)](HttpReports& reports) mutable { reports.done(std::move(response)); });
}
