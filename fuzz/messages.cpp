#include "core/app.h"
#include "link/client_link.h"
#include "messages/engine/logged_record.h"
#include "model/levels.h"
#include "testing/all_messages.h"
#include "testing/deaf_network.h"
#include "testing/test_clock.h"
#include "wire/binary.h"
#include <cstdlib>

// Whatever bytes come from the network, at either end: an error at most, never a crash, a hang or too much memory.

namespace {
std::string bytesOf(const Record& record)
{
    std::string bytes;
    BinaryWriter(bytes).value(record);
    return bytes;
}

// What was understood must survive being said again.
template <class Message> void repeat(const Record& record)
{
    const auto message = decode<Message>(record);
    if (!message)
        return;
    const auto said = encode(*message);
    const auto again = decode<Message>(said);
    if (!again || bytesOf(encode(*again)) != bytesOf(said)) // compares bytes, since a NaN does not equal itself
        std::abort();
}

// The payload is read as that of every request and reply.
void repeatAll(const Record& request)
{
    const auto envelope = decode<RequestEnvelope>(request);
    if (!envelope)
        return;
    const auto repeatAs = [&]<class Request>(std::type_identity<Request>) {
        repeat<Request>(envelope->payload);
        repeat<typename Request::Reply>(envelope->payload);
    };
    forEach(PokerRequests{}, repeatAs);
    forEach(OtherGamesRequests{}, repeatAs);
}

// If the message is a reply, sends the request that it answers.
void sendFor(const Record& message, TransactionHandler& transactions, const Lifetime& owner)
{
    const auto reply = decode<ReplyEnvelope>(message);
    const auto sendIfAnswered = [&]<class Request>(std::type_identity<Request>) {
        if (reply && reply->type == Request::MESSAGE_TYPE.id)
            transactions.send(Request{}, owner, [](const typename Request::Reply&) {});
    };
    forEach(PokerRequests{}, sendIfAnswered);
    forEach(OtherGamesRequests{}, sendIfAnswered);
}

// All inputs share one client, since making a client takes longer than reading most inputs.
struct FuzzedClient {
    void receive(const Record& message, std::string_view bytes)
    {
        link.model.catalogue = {};
        link.model.tournamentPlayers.clear();
        link.model.player.begin(AccountTypeId::NOLVAR);
        link.connectionHandler.login({}, owner, [](const Result<>&) {});
        network.reports.opened(true);
        link.model.catalogue.add({1, true, GameType::VideoPoker, {}, GamePlayerData{}});
        sendFor(message, link.transactionHandler, owner);
        network.reports.received(bytes);
        loop.turn();
        levelOf(link.model.player); // as the screens do
        for (const auto& game : link.model.catalogue.games())
            if (game->playerContext)
                levelOf(*game->playerContext);
    }
    TestClock clock;
    Loop loop{clock};
    DeafNetwork network;
    Lifetime owner;
    ClientLink link{loop, network};
};
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    if (size == 0)
        return 0;
    // After a first byte of 0 come whole frames. Any other first byte is the type of a single frame, which gets its length here:
    // a fuzzer hardly ever guesses one that fits.
    std::string bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    if (data[0] != 0) {
        std::string frame;
        const auto length = static_cast<std::uint32_t>(size); // of the type and all that follows it
        for (const int shift : {24, 16, 8, 0})
            frame += static_cast<char>(length >> shift);
        bytes = frame + static_cast<char>(data[0]) + bytes;
    }

    FrameReader reader;
    reader.add(bytes);
    while (const auto frame = reader.next()) {
        FrameReader again;
        again.add(encodeFrame(*frame));
        if (!again.next())
            std::abort();
        if (const auto* login = std::get_if<LoginFrame>(&*frame)) {
            repeat<LoginRecord>(login->record);
        } else if (const auto* request = std::get_if<PluginRequestFrame>(&*frame)) {
            LoggedRecord(request->record).text();
            repeatAll(request->record);
        } else if (const auto* message = std::get_if<PluginMessageFrame>(&*frame)) {
            static FuzzedClient client;
            client.receive(message->record, bytes);
            break; // the client has read all frames
        }
    }
    return 0;
}
