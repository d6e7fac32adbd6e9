#include "practice/game/game_server.h"
#include <iostream>

namespace practice {
namespace {
// Milliseconds of silence. In a browser only requests end it, not pings, and a warning comes first.
constexpr Long SILENT_LINK = 120'000, IDLE_BROWSER = 10 * 60'000, IDLE_WARNING = 9 * 60'000;
// Milliseconds after which a link counts as lost when its player logs in anew. A browser answers a ping at once, and any other
// client that is in use sends one every 4 seconds.
constexpr Long BROWSER_ANSWER = 3000, NEXT_PING = 6000;

// A WebSocket message is one frame, no more and no less. A frame begins with the length of its rest, in four bytes.
bool isOneFrame(std::string_view message)
{
    if (message.size() < 4)
        return false;
    std::size_t length = 4;
    for (std::size_t i = 0; i < 4; ++i)
        length += std::size_t{static_cast<unsigned char>(message[i])} << (24 - 8 * i);
    return message.size() == length;
}

void refuseLogin(Peer& peer, const std::string& reason)
{
    peer.send(LoginAnswerFrame{false, "", {}, reason});
    peer.tell(encodeEvent(AuthenticationFailedEvent{reason}));
}
}

void GameServer::opened(std::shared_ptr<GameLink> link)
{
    auto* const key = link.get();
    auto& peer = m_peers.try_emplace(key, std::move(link), m_casino.loop).first->second;
    peer.openedAt = peer.heardAt = peer.usedAt = m_casino.loop.clock().now();
    watch(peer);
}

void GameServer::answeredPing(GameLink& link)
{
    if (const auto found = m_peers.find(&link); found != m_peers.end())
        found->second.heardAt = m_casino.loop.clock().now();
}

void GameServer::closed(GameLink& link)
{
    if (const auto found = m_peers.find(&link); found != m_peers.end())
        drop(found->second);
}

void GameServer::drop(Peer& peer)
{
    if (auto* session = m_casino.sessions.find(peer.session); session && session->peer == &peer)
        m_casino.sessions.disconnect(*session);
    peer.link->close();
    m_peers.erase(peer.link.get());
}

void GameServer::watch(Peer& peer)
{
    const bool isBrowser = peer.link->isWebSocket();
    const Long silence = m_casino.loop.clock().now() - (isBrowser ? peer.usedAt : peer.heardAt);
    const Long longest = isBrowser ? IDLE_BROWSER : SILENT_LINK;
    if (silence >= longest)
        return drop(peer);
    Long next = longest; // the length of the silence at which to look again
    if (isBrowser && silence >= IDLE_WARNING)
        peer.send(IdleWarningFrame{});
    else if (isBrowser)
        next = IDLE_WARNING;
    peer.silence.once(next - silence, [this, &peer] { watch(peer); });
}

void GameServer::received(GameLink& link, std::string_view bytes)
{
    const auto found = m_peers.find(&link);
    if (found == m_peers.end())
        return;
    Peer& peer = found->second;
    peer.heardAt = m_casino.loop.clock().now();
    peer.reader.add(bytes);
    bool mustClose = link.isWebSocket() && !isOneFrame(bytes);
    while (!mustClose) {
        auto frame = peer.reader.next();
        if (!frame)
            break;
        mustClose = !handle(peer, std::move(*frame));
    }
    if (mustClose || !peer.reader.error().empty()) {
        peer.send(GeneralErrorFrame{"ProtocolViolation"});
        drop(peer);
    }
}

bool GameServer::handle(Peer& peer, Frame frame)
{
    if (std::holds_alternative<PingFrame>(frame)) {
        peer.send(PingAnswerFrame{});
        return true;
    }
    peer.usedAt = m_casino.loop.clock().now();
    if (const auto* request = std::get_if<LoginFrame>(&frame))
        return login(peer, request->record);
    const auto* request = std::get_if<PluginRequestFrame>(&frame);
    auto* session = m_casino.sessions.find(peer.session);
    if (!request || request->plugin != CASINO_PLUGIN || !session)
        return false;
    return m_requests.handle(*session, request->record);
}

std::string GameServer::refusalOf(const AuthRequest& request, std::optional<Long> user)
{
    if (request.applicationToken.empty())
        return "LoginPayloadMissing";
    if (!user)
        return "TokenExpired";
    // A client that comes back names its game session, and any other the account session that its login has begun.
    const auto* session = m_casino.sessions.recognise(request.session);
    const auto owner = session ? std::optional(session->user) : m_casino.accounts.userOfAccountSession(request.session);
    return owner && owner != user ? "SessionOfAnotherPlayer" : "";
}

// The server does not always hear when a link is lost. So a player's new login waits until each device that holds an open hand of
// his has given a sign of life, or counts as gone. Otherwise he would not find his hand, and his next deal would take a second
// bet.
bool GameServer::askHolders(Long user, Long since)
{
    bool isMissing = false;
    for (const auto& hand : m_casino.data.all<PlayedHand>("user = ? AND closedAt = 0", user)) {
        const auto* session = m_casino.sessions.find(hand.session);
        auto* const holder = session ? session->peer : nullptr;
        if (!holder || holder->heardAt >= since)
            continue;
        const Long deadline = holder->link->isWebSocket() ? since + BROWSER_ANSWER : holder->heardAt + NEXT_PING;
        if (m_casino.loop.clock().now() >= deadline) {
            drop(*holder);
        } else {
            holder->link->ping();
            isMissing = true;
        }
    }
    return isMissing;
}

// Returns the session that the client names. If there is none, a new one begins, and the user's sessions without a link end, so
// that he finds his hand at once.
Session& GameServer::sessionFor(Long user, const std::string& wanted)
{
    if (auto* session = m_casino.sessions.recognise(wanted)) {
        if (session->peer)
            drop(*session->peer);
        return *session;
    }
    for (auto* session : m_casino.sessions.of(user))
        if (!session->peer && !m_casino.settings.isLiteral)
            m_casino.sessions.end(*session);
    return m_casino.sessions.begin(user);
}

bool GameServer::login(Peer& peer, const Record& record)
{
    if (!peer.session.empty()) // the player has logged in over this link already
        return false;
    try {
        const auto request = decode<LoginRecord>(record).value_or(LoginRecord{}).request;
        const auto* session = m_casino.sessions.recognise(request.session);
        if (session && session->peer && session->peer->openedAt > peer.openedAt)
            return false; // this login was held up on its way, and the player has come back over a later link
        const auto user = m_casino.accounts.userOf(request.applicationToken);
        const Long askedAt = peer.usedAt; // when this login came, also while it is tried again
        if (user && !session && !m_casino.settings.isLiteral && askHolders(*user, askedAt))
            peer.login.once(100, [this, &peer, record] { login(peer, record); });
        else
            answerLogin(peer, request, user);
    } catch (const std::exception& error) {
        std::cerr << "login: " << error.what() << "\n";
        refuseLogin(peer, "ServerFault");
    }
    return true;
}

void GameServer::answerLogin(Peer& peer, const AuthRequest& request, std::optional<Long> user)
{
    if (const auto fault = m_casino.faults.nextLogin()) {
        if (*fault == Faults::Login::Refuse)
            refuseLogin(peer, "Refused");
        return;
    }
    if (const auto refusal = refusalOf(request, user); !refusal.empty())
        return refuseLogin(peer, refusal);
    Sessions::Transaction transaction(m_casino.sessions);
    auto& session = sessionFor(*user, request.session);
    m_casino.sessions.connect(session, peer);
    const auto event = m_requests.lobby.welcome(session);
    transaction.commit();
    peer.send(LoginAnswerFrame{true, "", {}, ""});
    peer.tell(encodeEvent(event));
}
}
