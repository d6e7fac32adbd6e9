#include "running.h"
#include "messages/engine/login.h"
#include <csignal>
#include <doctest/doctest.h>
#include <sys/socket.h>
#include <unistd.h>

RunningServer::WebResult RunningServer::web(
    const std::string& method, const std::string& path, const nlohmann::json& body, const std::string& token)
{
    const auto [status, content] = call(method, path, body.is_null() ? "" : body.dump(), token);
    const auto json = nlohmann::json::parse(content, nullptr, false);
    return {status, json.is_discarded() ? nlohmann::json(content) : json};
}

std::int64_t RunningServer::newAccount(const std::string& name)
{
    const auto [status, reply] = web("POST", "/accountService/v1/accounts",
        {{"accountTypeId", 1}, {"externalId", name}, {"emailAddress", name}, {"externalPassword", name}});
    return status == 200 ? reply["userId"].get<std::int64_t>() : 0;
}

nlohmann::json RunningServer::login(const std::string& name)
{
    return web("POST", "/accountService/v2/login", {{"identifier", name}, {"context", name}, {"loginType", "Nolvar_User"}})
        .second;
}

FullDisk::FullDisk(std::uintmax_t bytes)
{
    std::signal(SIGXFSZ, SIG_IGN); // a write beyond the limit only fails then
    getrlimit(RLIMIT_FSIZE, &m_usual);
    const rlimit full{bytes, m_usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
}
FullDisk::~FullDisk()
{
    setrlimit(RLIMIT_FSIZE, &m_usual);
}

Client::Client(RunningServer& server)
    : m_socket(connectedSocket(server.settings.game))
{
}
Client::Client(RunningServer& server, const std::string& name)
    : m_name(name)
    , m_socket(-1)
{
    server.newAccount(name);
    reconnect(server);
}
Client::~Client()
{
    close(m_socket);
}

void Client::disconnect()
{
    // The server closes its end when it has read all, so afterwards it knows.
    shutdown(m_socket, SHUT_WR);
    while (receive()) { }
}

void Client::reconnect(RunningServer& server)
{
    close(m_socket);
    m_socket = connectedSocket(server.settings.game);
    m_reader = FrameReader();
    const auto reply = server.login(m_name);
    user = reply["loginUser"]["userId"];
    const auto event = decode<EventEnvelope>(login(reply["applicationToken"]["encryptedToken"], session));
    REQUIRE(event->type == AuthenticationSuccessfulEvent::MESSAGE_TYPE.id);
    welcome = *decode<AuthenticationSuccessfulEvent>(event->payload);
    session = welcome.session;
}

Record Client::login(const std::string& token, const std::string& wantedSession)
{
    AuthRequest request;
    request.applicationToken = token;
    request.session = wantedSession;
    send(LoginFrame{encode(LoginRecord{request})});
    REQUIRE(std::holds_alternative<LoginAnswerFrame>(*receive()));
    return std::get<PluginMessageFrame>(*receive()).record;
}

void Client::sendBytes(std::string_view bytes)
{
    while (!bytes.empty()) {
        const auto size = ::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (size <= 0)
            return; // the next `receive` tells
        bytes.remove_prefix(static_cast<std::size_t>(size));
    }
}

std::optional<Frame> Client::receive()
{
    for (;;) {
        if (auto frame = m_reader.next())
            return frame;
        char piece[4096];
        const auto size = recv(m_socket, piece, sizeof piece, 0);
        if (size <= 0)
            return std::nullopt;
        m_reader.add({piece, static_cast<std::size_t>(size)});
    }
}

std::string Client::receiveBytes(std::size_t size)
{
    std::string bytes(size, '\0');
    const auto got = recv(m_socket, bytes.data(), size, MSG_WAITALL);
    return bytes.substr(0, static_cast<std::size_t>(std::max<ssize_t>(got, 0)));
}

std::optional<Record> Client::answerTo(int requestId)
{
    while (const auto frame = receive()) {
        const auto& record = std::get<PluginMessageFrame>(*frame).record;
        if (const auto* id = record.find("P"); id && std::get<Byte>(*id) == requestId)
            return record;
        events.push_back(record);
    }
    return std::nullopt;
}

void Client::ping()
{
    send(PingFrame{});
    for (auto frame = receive(); frame && !std::holds_alternative<PingAnswerFrame>(*frame); frame = receive())
        events.push_back(std::get<PluginMessageFrame>(*frame).record);
}
