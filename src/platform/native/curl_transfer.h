#pragma once
#include "core/loop.h"
#include "platform/http_reports.h"
#include <atomic>
#include <curl/curl.h>

// One request, on the network thread.
class CurlTransfer {
public:
    CurlTransfer(Loop& loop, HttpRequest request, std::weak_ptr<HttpReports> reports);
    CURL* handle() const { return m_handle.get(); }
    void finish(CURLcode result);

private:
    struct Delete {
        void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
        void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    };
    struct Amount { // the network thread writes it, and the main thread reports it
        std::atomic<std::uint64_t> loaded = 0, total = 0;
        std::atomic<bool> isReportUnderWay = false;
    };

    template <class Value> void set(CURLoption option, Value value) { curl_easy_setopt(handle(), option, value); }
    void setMethod();
    void setHeaders();
    std::size_t header(std::string_view line);
    std::size_t body(std::string_view bytes);
    void progress(std::uint64_t loaded, std::uint64_t total);

    Loop& m_loop;
    HttpRequest m_request;
    HttpResponse m_response;
    std::weak_ptr<HttpReports> m_reports;
    std::shared_ptr<Amount> m_amount = std::make_shared<Amount>();
    std::unique_ptr<curl_slist, Delete> m_headers;
    std::unique_ptr<CURL, Delete> m_handle;
    char m_error[CURL_ERROR_SIZE] = "";
};
