#pragma once
#include "platform/native/curl_transfer.h"
#include <map>
#include <mutex>
#include <vector>

// What the main thread hands to the network thread, and the thread's work.
class CurlTransfers {
public:
    CurlTransfers();
    void run(); // on the thread, until end()

    void add(std::shared_ptr<CurlTransfer> transfer);
    void drop(std::shared_ptr<CurlTransfer> transfer);
    void end();

private:
    struct Delete {
        void operator()(CURLM* handle) const { curl_multi_cleanup(handle); }
    };
    bool takeOrders();
    void finishDone();

    std::unique_ptr<CURLM, Delete> m_multi;
    std::map<CURL*, std::shared_ptr<CurlTransfer>> m_running; // the thread's own
    std::mutex m_mutex; // guards the rest
    std::vector<std::shared_ptr<CurlTransfer>> m_added, m_dropped;
    bool m_ended = false;
};
