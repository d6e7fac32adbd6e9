#pragma once
#include "messages/engine/login.h"
#include "testing/practice_world.h"
#include "wire/envelope.h"
#include "wire/frame.h"
#include <nlohmann/json.hpp>
#include <sys/resource.h>

// The practice server, and clients that talk to it over loopback.

constexpr std::int64_t SECOND = 1000; // in ms

class RunningServer : public World {
public:
    // Returns the status and the body.
    using WebResult = std::pair<int, nlohmann::json>;
    WebResult web(
        const std::string& method, const std::string& path, const nlohmann::json& body = {}, const std::string& token = {});
    std::int64_t newAccount(const std::string& name);
    nlohmann::json login(const std::string& name); // the reply
};

// As long as it lives, the disk is full: no file can get longer than this.
class FullDisk {
public:
    explicit FullDisk(std::uintmax_t bytes = 0);
    ~FullDisk();
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit m_usual{};
};

// One link to the game port.
class Client {
public:
    explicit Client(RunningServer& server);
    Client(RunningServer& server, const std::string& name); // makes the account if there is none, and logs in
    ~Client();
    Client(const Client&) = delete;
    Record login(const std::string& token, const std::string& session = {}); // the event that answers

    // When the link is lost the reply is no success and has no error code.
    template <class Request> typename Request::Reply ask(const Request& request)
    {
        m_requestId = m_requestId % 127 + 1;
        send(PluginRequestFrame{std::string(CASINO_PLUGIN), encodeRequest(request, m_requestId)});
        const auto answer = answerTo(m_requestId);
        typename Request::Reply reply;
        if (answer)
            readReply(*decode<ReplyEnvelope>(*answer), reply);
        return reply;
    }
    void disconnect();
    void reconnect(RunningServer& server); // asks for the same session
    // The first event of this kind since the last call, if one has come.
    template <class Event> std::optional<Event> event()
    {
        ping();
        for (auto each = events.begin(); each != events.end(); ++each)
            if (const auto envelope = decode<EventEnvelope>(*each); envelope->type == Event::MESSAGE_TYPE.id) {
                events.erase(each);
                return decode<Event>(envelope->payload);
            }
        return std::nullopt;
    }
    void send(const Frame& frame) { sendBytes(encodeFrame(frame)); }
    void sendBytes(std::string_view bytes);
    std::optional<Frame> receive(); // none when the link has closed
    std::string receiveBytes(std::size_t size);
    void ping(); // afterwards `events` has all that was sent before

    std::int64_t user = 0;
    std::string session;
    AuthenticationSuccessfulEvent welcome; // what the last login told
    std::vector<Record> events;

private:
    std::optional<Record> answerTo(int requestId);

    std::string m_name;
    int m_socket;
    int m_requestId = 0;
    FrameReader m_reader;
};
