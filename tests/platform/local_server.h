#pragma once
#include <arpa/inet.h>
#include <functional>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

// One end of an accepted connection.
class Caller {
public:
    explicit Caller(int socket)
        : m_socket(socket)
    {
    }
    Caller(const Caller&) = delete;
    Caller& operator=(const Caller&) = delete;
    ~Caller() { close(m_socket); }
    void send(std::string_view bytes) const { (void)!::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    // Until `end` has come or so many bytes; less when the other side has closed.
    std::string receive(std::string_view end, std::size_t size = std::string::npos) const
    {
        std::string bytes;
        char buffer[65536];
        while (bytes.size() < size && (end.empty() || bytes.find(end) == bytes.npos)) {
            const auto got = recv(m_socket, buffer, sizeof buffer, 0);
            if (got <= 0)
                break;
            bytes.append(buffer, static_cast<std::size_t>(got));
        }
        return bytes;
    }

private:
    int m_socket;
};

// Serves one connection after the other on a port of its own.
class LocalServer {
public:
    explicit LocalServer(std::function<void(const Caller&)> serve)
        : m_socket(socket(AF_INET, SOCK_STREAM, 0))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 16);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        m_thread = std::thread([socket = m_socket, serve = std::move(serve)] {
            for (int peer = 0; (peer = accept(socket, nullptr, nullptr)) >= 0;)
                serve(Caller(peer));
        });
    }
    ~LocalServer()
    {
        shutdown(m_socket, SHUT_RDWR); // ends accept()
        m_thread.join();
        close(m_socket);
    }
    std::string address(std::string_view path = "/") const
    {
        return "http://127.0.0.1:" + std::to_string(port) + std::string(path);
    }
    int port = 0;

private:
    int m_socket;
    std::thread m_thread;
};
