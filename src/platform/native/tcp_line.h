#pragma once
#include "core/loop.h"
#include "platform/connection.h"
#include <atomic>
#include <curl/curl.h>
#include <mutex>
#include <thread>

// A connection with a thread of its own, which looks up the name, connects, then moves bytes until either side ends it.
class TcpLine final : public Connection {
public:
    TcpLine(Loop& loop, const ServerAddress& address, const std::string& certificates, ConnectionReports reports);
    ~TcpLine() override;
    void send(std::string_view frame) override;

private:
    template <auto Function> struct Call {
        template <class Handle> void operator()(Handle* handle) const { Function(handle); }
    };
    template <class Value> void set(CURLoption option, Value value) { curl_easy_setopt(m_line.get(), option, value); }
    template <class Report> void tell(Report report);
    void run(); // this and the functions below run on the line's own thread
    bool connect();
    void talk();
    bool sendWaiting();

    Loop& m_loop;
    std::shared_ptr<ConnectionReports> m_reports;
    std::unique_ptr<CURLU, Call<curl_url_cleanup>> m_address;
    std::unique_ptr<CURL, Call<curl_easy_cleanup>> m_line;
    std::unique_ptr<CURLM, Call<curl_multi_cleanup>> m_multi; // the thread sleeps in it
    // Stays as it is until all of it is sent: encryption must find the same bytes at the same place when it tries again.
    std::string m_sending;
    std::size_t m_sent = 0; // how much of m_sending is sent
    std::atomic<bool> m_isDropped = false;
    std::mutex m_mutex; // guards m_waiting
    std::string m_waiting; // frames that the thread has not taken yet
    std::thread m_thread;
};
