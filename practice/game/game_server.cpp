#include "practice/game/game_server.h"
#include "practice/secrets.h"
#include "wire/record_entry.h"
#include <iostream>

namespace practice {
namespace {
// Milliseconds of silence. In a browser only requests end it, not pings, and a warning comes first.
constexpr Long SILENT_LINK = 120'000, IDLE_BROWSER = 10 * 60'000, IDLE_WARNING = 9 * 60'000;
// When its player logs in anew, a link counts as lost after this silence, since a client in use sends a ping every few seconds.
constexpr Long DOUBTFUL_LINK = 15'000;

// A WebSocket message is one frame, no more and no less. A frame begins with the length of its rest, in four bytes.
bool isOneFrame(std::string_view message)
{
    std::size_t length = 4;
    for (std::size_t i = 0; i < 4 && message.size() >= 4; ++i)
        length += std::size_t{static_cast<unsigned char>(message[i])} << (24 - 8 * i);
    return message.size() == length;
}

// Changes a record to what a newer server might send: each list has an entry that clients of today cannot read, and nobody has
// a last name.
void makeOdd(Record& record)
{
    record.remove("V"); // the last name
    Record odd;
    odd.set("AE", Byte{99}); // an unknown type
    odd.set("8", "no number"); // where clients expect a number
    for (const auto& [key, value] : std::vector(record.entries()))
        if (const auto* list = std::get_if<Records>(&value)) {
            auto longer = *list;
            longer.insert(longer.begin(), odd);
            record.set(key, std::move(longer));
        } else if (const auto* inner = std::get_if<Record>(&value)) {
            auto changed = *inner;
            makeOdd(changed);
            record.set(key, std::move(changed));
        }
}
}

void GameServer::opened(std::shared_ptr<GameLink> link)
{
    auto* const key = link.get();
    const Long id = std::stoll(randomText(7), nullptr, 16); // seven bytes always fit
    auto& peer = m_peers.try_emplace(key, std::move(link), m_casino.loop, id).first->second;
    peer.heardAt = m_casino.loop.clock().now();
    watch(peer);
}

void GameServer::closed(GameLink& link)
{
    if (const auto found = m_peers.find(&link); found != m_peers.end())
        drop(found->second);
}

void GameServer::drop(Peer& peer)
{
    if (auto* session = m_casino.sessions.find(peer.session); session && session->peer == &peer)
        m_casino.sessions.disconnect(*session, peer.isDoubtful ? 0 : Sessions::PATIENCE);
    peer.link->close();
    m_peers.erase(peer.link.get());
}

void GameServer::watch(Peer& peer)
{
    const Long silent = m_casino.loop.clock().now() - peer.heardAt;
    const bool isBrowser = peer.link->isWebSocket();
    if (peer.isDoubtful || silent >= (isBrowser ? IDLE_BROWSER : SILENT_LINK))
        return drop(peer);
    if (isBrowser && silent >= IDLE_WARNING)
        peer.send(IdleWarningFrame{});
    // The length of the silence at which to look again
    const Long next = !isBrowser ? SILENT_LINK : silent < IDLE_WARNING ? IDLE_WARNING : IDLE_BROWSER;
    peer.silence.once(next - silent, [this, &peer] { watch(peer); });
}

void GameServer::received(GameLink& link, std::string_view bytes)
{
    const auto found = m_peers.find(&link);
    if (found == m_peers.end())
        return;
    Peer& peer = found->second;
    peer.isDoubtful = false;
    if (bytes.empty())
        return;
    if (!link.isWebSocket()) // only requests show that a browser is in use, see handle()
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
    peer.heardAt = m_casino.loop.clock().now();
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

// Returns the session that the client names. If there is none, a new one begins, and those sessions of the user end whose link
// is lost. The server may not have heard of that, so a link on which nothing comes soon counts as lost, too.
Session& GameServer::sessionFor(Long user, const std::string& wanted)
{
    if (auto* session = m_casino.sessions.recognise(wanted)) {
        if (session->peer)
            drop(*session->peer);
        return *session;
    }
    for (auto* session : m_casino.sessions.of(user)) {
        if (auto* peer = session->peer;
            peer && !peer->link->isWebSocket() && m_casino.loop.clock().now() - peer->heardAt >= DOUBTFUL_LINK)
            drop(*peer);
        if (!session->peer) {
            m_casino.sessions.end(*session);
        } else if (auto& peer = *session->peer; !std::exchange(peer.isDoubtful, true)) {
            peer.link->send({}); // a browser answers, and other clients send a ping by themselves
            peer.silence.once(DOUBTFUL_LINK, [this, &peer] { watch(peer); });
        }
    }
    return m_casino.sessions.begin(user);
}

bool GameServer::login(Peer& peer, const Record& record)
{
    if (!peer.session.empty()) // the player has logged in over this link already
        return false;
    const auto wanted = decode<LoginRecord>(record).value_or(LoginRecord{}).request;
    const auto fault = m_casino.faults.nextLogin();
    const auto answer = [&](const std::string& refusal, const auto& event) {
        auto message = encodeEvent(event);
        if (fault == Faults::Login::Odd)
            makeOdd(message);
        if (fault == Faults::Login::Unreadable)
            message.set("B", Record()); // a payload without its fields
        peer.send(LoginAnswerFrame{refusal.empty(), "", {}, refusal});
        peer.send(PluginMessageFrame{std::string(CASINO_PLUGIN), std::move(message)});
    };
    if (fault == Faults::Login::Refuse || fault == Faults::Login::Silent) {
        if (fault == Faults::Login::Refuse)
            answer("Refused", AuthenticationFailedEvent{"Refused"});
        return true;
    }
    try {
        const auto user = m_casino.accounts.userOf(wanted.applicationToken);
        if (const auto refusal = refusalOf(wanted, user); !refusal.empty()) {
            answer(refusal, AuthenticationFailedEvent{refusal});
            return true;
        }
        Sessions::Work work(m_casino.sessions);
        auto& session = sessionFor(*user, wanted.session);
        m_casino.sessions.connect(session, peer);
        const auto event = m_requests.lobby.welcome(session);
        // A session that goes on asks for no list, and has heard nothing of the hands that were left while its link was lost.
        std::vector<PlayedHand> left;
        if (session.id == wanted.session)
            left = m_casino.data.all<PlayedHand>("user = ? AND closedAt = 0 AND session = '' LIMIT 100", *user);
        work.finish();
        answer("", event);
        for (const auto& hand : left)
            peer.send(PluginMessageFrame{std::string(CASINO_PLUGIN), encodeEvent(VpGameAbandonedEvent{hand.id, hand.game})});
    } catch (const std::exception& fault) {
        std::cerr << "login: " << fault.what() << "\n";
        answer("ServerFault", AuthenticationFailedEvent{"ServerFault"});
    }
    return true;
}
}
