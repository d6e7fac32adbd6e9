#include "platform/native/curl_transfers.h"

CurlTransfers::CurlTransfers()
{
    static const auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    static_cast<void>(started);
    m_multi.reset(curl_multi_init());
}

void CurlTransfers::add(std::shared_ptr<CurlTransfer> transfer)
{
    {
        const std::lock_guard lock(m_mutex);
        m_added.push_back(std::move(transfer));
    }
    curl_multi_wakeup(m_multi.get());
}

void CurlTransfers::drop(std::shared_ptr<CurlTransfer> transfer)
{
    {
        const std::lock_guard lock(m_mutex);
        m_dropped.push_back(std::move(transfer));
    }
    curl_multi_wakeup(m_multi.get());
}

void CurlTransfers::end()
{
    {
        const std::lock_guard lock(m_mutex);
        m_ended = true;
    }
    curl_multi_wakeup(m_multi.get());
}

void CurlTransfers::run()
{
    constexpr int Hour = 3'600'000; // the longest sleep; whoever brings work wakes the thread
    while (takeOrders()) {
        int running = 0;
        curl_multi_perform(m_multi.get(), &running);
        finishDone();
        curl_multi_poll(m_multi.get(), nullptr, 0, Hour, nullptr);
    }
    for (const auto& [handle, transfer] : m_running)
        curl_multi_remove_handle(m_multi.get(), handle);
    m_running.clear();
}

bool CurlTransfers::takeOrders()
{
    std::vector<std::shared_ptr<CurlTransfer>> added, dropped;
    {
        const std::lock_guard lock(m_mutex);
        if (m_ended)
            return false;
        added.swap(m_added);
        dropped.swap(m_dropped);
    }
    for (auto& transfer : added) {
        curl_multi_add_handle(m_multi.get(), transfer->handle());
        m_running.emplace(transfer->handle(), std::move(transfer));
    }
    for (const auto& transfer : dropped)
        if (m_running.erase(transfer->handle()) > 0)
            curl_multi_remove_handle(m_multi.get(), transfer->handle());
    return true;
}

void CurlTransfers::finishDone()
{
    int left = 0;
    while (const auto* message = curl_multi_info_read(m_multi.get(), &left)) {
        if (message->msg != CURLMSG_DONE)
            continue;
        const auto result = message->data.result;
        const auto running = m_running.find(message->easy_handle); // always there: no message comes for a dropped request
        const auto transfer = running->second;
        m_running.erase(running);
        curl_multi_remove_handle(m_multi.get(), transfer->handle());
        transfer->finish(result);
    }
}
