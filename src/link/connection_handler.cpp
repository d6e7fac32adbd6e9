#include "link/connection_handler.h"

ConnectionHandler::ConnectionHandler(ServerLink& link, TransactionHandler& transactions, Player& player)
    : m_link(link)
    , m_transactions(transactions)
    , m_player(player)
{
    constexpr int First = 1000; // the login's sender hears of it before all others
    m_link.on(
        ServerLink::OPENED, m_lifetime, [this](bool success) { opened(success); }, First);
    m_link.on(
        ServerLink::CLOSED, m_lifetime,
        [this] {
            m_player.setState(PlayerState::Disconnected);
            m_transactions.dropWaitingMessages();
            finish(Failure{std::string(CLOSED)});
        },
        First);
    m_transactions.on(
        RECEIVED<AuthenticationSuccessfulEvent>, m_lifetime, [this] { finish(Success()); }, First);
    m_transactions.on(
        RECEIVED<AuthenticationFailedEvent>, m_lifetime,
        [this](const AuthenticationFailedEvent& event) { finish(Failure{event.errorMessage}); }, First);
    m_transactions.on(TransactionHandler::UNREADABLE, m_lifetime, [this](int type) {
        if (type == AuthenticationSuccessfulEvent::MESSAGE_TYPE.id || type == AuthenticationFailedEvent::MESSAGE_TYPE.id)
            finish(Failure{"UnreadableAnswer"});
    });
}

void ConnectionHandler::setServers(std::vector<ServerAddress> servers)
{
    m_servers = std::move(servers);
    m_current = 0;
}

void ConnectionHandler::login(AuthRequest request, const Lifetime& owner, Callback callback)
{
    m_request = std::move(request);
    m_callback = owner.bind(std::move(callback));
    m_player.setState(PlayerState::LoggingIn);
    m_player.permissions.clear();
    m_transactions.restart();
    m_current = 0;
    m_link.open(m_servers.at(m_current));
}

void ConnectionHandler::opened(bool success)
{
    const auto& [host, port, encryption] = m_servers.at(m_current);
    m_log.debug("ConnectionAttemptResponse, success: {successful}, host:{host}, port:{port}",
        {{"successful", success}, {"host", host}, {"port", port}});
    if (success)
        return m_link.login(encode(LoginRecord{std::exchange(m_request, {})}));
    if (m_current + 1 < m_servers.size())
        return m_link.open(m_servers[++m_current]);
    m_player.setState(PlayerState::Disconnected);
    finish(Failure{"ConnectionFailed"});
}

void ConnectionHandler::finish(Result<> result)
{
    if (const auto callback = std::exchange(m_callback, nullptr))
        callback(std::move(result));
}

void ConnectionHandler::close()
{
    m_link.close();
    m_transactions.dropWaitingMessages();
    m_callback = nullptr;
    m_player.setState(PlayerState::Disconnected);
}
