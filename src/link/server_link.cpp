#include "link/server_link.h"

void ServerLink::open(const ServerAddress& address)
{
    close();
    m_current.emplace();
    m_log.debug("connecting to {host}:{port}", {{"host", address.host}, {"port", address.port}});
    m_connection = m_network.connect(address,
        {[this](bool success) {
             m_isConnected = success;
             dispatch(OPENED, success);
         },
            [this](std::string_view bytes) { receive(bytes); }, [this] { lose(); }});
}

void ServerLink::close()
{
    m_current.reset();
    m_connection.reset();
    m_reader = FrameReader();
    m_isConnected = false;
}

void ServerLink::lose()
{
    m_log.debug("ConnectionClosedEvent");
    close();
    dispatch(CLOSED);
}

void ServerLink::request(Record record)
{
    send(PluginRequestFrame{std::string(CASINO_PLUGIN), std::move(record)});
    dispatch(REQUESTED);
}

void ServerLink::send(const Frame& frame)
{
    if (m_isConnected)
        m_connection->send(encodeFrame(frame));
}

void ServerLink::receive(std::string_view bytes)
{
    m_reader.add(bytes);
    const auto current = m_current->watch();
    while (const auto frame = m_reader.next()) {
        handle(*frame);
        if (current.expired())
            return;
    }
    if (m_reader.error().empty())
        return;
    m_log.error("The game server sent what is no message: {error}", {{"error", m_reader.error()}});
    lose();
}

void ServerLink::handle(const Frame& frame)
{
    if (const auto* message = std::get_if<PluginMessageFrame>(&frame))
        dispatch(MESSAGE, message->record);
    else if (std::holds_alternative<PingAnswerFrame>(frame))
        dispatch(PING_ANSWERED);
    else if (std::holds_alternative<IdleWarningFrame>(frame))
        dispatch(IDLE_WARNING);
    else if (const auto* error = std::get_if<GeneralErrorFrame>(&frame))
        m_log.error("Generic Error occurred: {name}", {{"name", error->name}});
    else if (const auto* login = std::get_if<LoginAnswerFrame>(&frame)) // a message follows that tells the ConnectionHandler
        m_log.debug(
            "LoginResponse, success: {successful} {error}", {{"successful", login->isSuccess}, {"error", login->errorName}});
    else
        m_log.warn("The game server sent a frame that only clients send");
}
