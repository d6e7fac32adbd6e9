#include "practice/game/game_server.h"
#include "practice/secrets.h"
#include "wire/record_entry.h"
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
    const Long id = std::stoll(randomHex(7), nullptr, 16); // seven bytes always fit
    auto& peer = m_peers.try_emplace(key, std::move(link), m_casino.loop, id).first->second;
    peer.openedAt = peer.heardAt = peer.usedAt = m_casino.loop.clock().now();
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
        m_casino.sessions.disconnect(*session);
    peer.link->close();
    m_peers.erase(peer.link.get());
}

void GameServer::watch(Peer& peer)
{
    const bool isBrowser = peer.link->isWebSocket();
    const Long silent = m_casino.loop.clock().now() - (isBrowser ? peer.usedAt : peer.heardAt);
    if (silent >= (isBrowser ? IDLE_BROWSER : SILENT_LINK))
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
    peer.heardAt = m_casino.loop.clock().now();
    peer.reader.add(bytes);
    bool mustClose = link.isWebSocket() && !bytes.empty() && !isOneFrame(bytes);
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

// Whether an open hand of the player lies with a device that may be gone, since the server does not always hear when a link is
// lost. A new login waits until that link has given a sign of life or counts as lost. Otherwise the player would not find his
// hand, and his next deal would take a second bet.
bool GameServer::isHandInDoubt(Long user, Long since)
{
    bool isInDoubt = false;
    for (const auto& hand : m_casino.data.all<PlayedHand>("user = ? AND closedAt = 0", user)) {
        const auto* session = m_casino.sessions.find(hand.session);
        auto* const holder = session ? session->peer : nullptr;
        if (!holder || holder->heardAt >= since)
            continue;
        const Long answer = holder->link->isWebSocket() ? since + BROWSER_ANSWER : holder->heardAt + NEXT_PING;
        if (m_casino.loop.clock().now() >= answer) {
            drop(*holder);
        } else {
            holder->link->ping();
            isInDoubt = true;
        }
    }
    return isInDoubt;
}

// Returns the session that the client names. If there is none, a new one begins, and the user's sessions without a link end.
Session& GameServer::sessionFor(Long user, const std::string& wanted)
{
    if (auto* session = m_casino.sessions.recognise(wanted)) {
        if (session->peer)
            drop(*session->peer);
        return *session;
    }
    for (auto* session : m_casino.sessions.of(user))
        if (!session->peer)
            m_casino.sessions.end(*session);
    return m_casino.sessions.begin(user);
}

bool GameServer::login(Peer& peer, const Record& record)
{
    if (!peer.session.empty()) // the player has logged in over this link already
        return false;
    const auto wanted = decode<LoginRecord>(record).value_or(LoginRecord{}).request;
    std::optional<Faults::Login> fault;
    const auto answer = [&](const std::string& refusal, const auto& event) {
        auto message = encodeEvent(event);
        if (fault == Faults::Login::Odd)
            makeOdd(message);
        if (fault == Faults::Login::Unreadable)
            message.set("B", Record()); // a payload without its fields
        peer.send(LoginAnswerFrame{refusal.empty(), "", {}, refusal});
        peer.send(PluginMessageFrame{std::string(CASINO_PLUGIN), std::move(message)});
    };
    try {
        const auto* session = m_casino.sessions.recognise(wanted.session);
        if (session && session->peer && session->peer->openedAt > peer.openedAt)
            return false; // this login was held up on its way, and the player has come back over a later link
        const auto user = m_casino.accounts.userOf(wanted.applicationToken);
        if (user && !session && isHandInDoubt(*user, peer.usedAt)) {
            peer.login.once(100, [this, &peer, record] { login(peer, record); });
            return true;
        }
        fault = m_casino.faults.nextLogin();
        if (fault == Faults::Login::Silent)
            return true;
        if (const auto refusal = fault == Faults::Login::Refuse ? "Refused" : refusalOf(wanted, user); !refusal.empty()) {
            answer(refusal, AuthenticationFailedEvent{refusal});
            return true;
        }
        Sessions::Work work(m_casino.sessions);
        auto& entered = sessionFor(*user, wanted.session);
        m_casino.sessions.connect(entered, peer);
        const auto event = m_requests.lobby.welcome(entered);
        work.finish();
        answer("", event);
    } catch (const std::exception& error) {
        std::cerr << "login: " << error.what() << "\n";
        answer("ServerFault", AuthenticationFailedEvent{"ServerFault"});
    }
    return true;
}
}
