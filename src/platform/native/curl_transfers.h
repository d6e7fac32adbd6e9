#pragma once
#include "platform/native/curl_transfer.h"
#include <map>
#include <mutex>
#include <vector>

// The main thread adds and drops requests here, and the network thread does the work.
class CurlTransfers {
public:
    CurlTransfers();
    void run(); // called on the network thread; returns after end()

    void add(std::shared_ptr<CurlTransfer> transfer);
    void drop(std::shared_ptr<CurlTransfer> transfer);
    void end();

private:
    struct Delete {
        void operator()(CURLM* handle) const { curl_multi_cleanup(handle); }
    };
    bool takeOrders(); // false after end()
    void finishDone();

    std::unique_ptr<CURLM, Delete> m_multi;
    std::map<CURL*, std::shared_ptr<CurlTransfer>> m_running; // used by the network thread alone
    std::mutex m_mutex; // guards the rest
    std::vector<std::shared_ptr<CurlTransfer>> m_added, m_dropped;
    bool m_ended = false;
};
