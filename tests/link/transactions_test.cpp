#include "model/desk.h"

TEST_CASE_FIXTURE(Desk, "link: request ids run round and pass over those that still wait")
{
    const auto send = [&](int count) {
        for (int i = 0; i < count; ++i)
            link.transactionHandler.send(PlayerCardRequest{7});
        return request().requestId;
    };
    CHECK(send(1) == 1);
    CHECK(send(126) == 127);
    CHECK(send(1) == 0);
    CHECK(send(1) == 1); // all are taken: round again

    receive(encodeReply(PlayerCardResponse{{.isSuccess = true}, 5, {}}, 9, 5));
    CHECK(send(1) == 5);
}

TEST_CASE_FIXTURE(Desk, "link: a reply goes to the request of its id and type")
{
    std::string heard;
    link.transactionHandler.send(PlayerCardRequest{7}, owner, [&](const PlayerCardResponse& reply) {
        heard += "card " + std::to_string(reply.isSuccess) + " " + std::to_string(reply.errodCode);
    });
    const auto id = request().requestId;
    {
        ExpectedLog expected("does not match a sent Request! ResponseId: 1, MessageType: RefreshToken");
        receive(encodeReply(RefreshTokenResponse{{.isSuccess = true}, "t", 1}, 18, id));
    }
    CHECK(heard.empty());

    ExpectedLog expected("PlayerCard failed! error=InvalidGameId, errorString=no such player, errorUUID=u1");
    receive(encodeReply(Response{false, -12, "no such player", "u1"}, ReplyEnvelope::GENERIC_ERROR, id));
    CHECK(heard == "card 0 -12");

    ExpectedLog unknown("PlayerCard failed! error=-42, errorString=, errorUUID=");
    link.transactionHandler.send(PlayerCardRequest{7});
    reply(PlayerCardResponse{{.errodCode = -42}, 5, {}});

    ExpectedLog unmatched("Look at the previous request sent! again");
    receive(encodeReply(Response{false, -12, "again", "u1"}, ReplyEnvelope::GENERIC_ERROR, id));
    CHECK(heard == "card 0 -12");
}

TEST_CASE_FIXTURE(Desk, "link: the sender of a request hears of it even when the reply does not decode")
{
    std::string heard;
    const auto send = [&] {
        link.transactionHandler.send(VPDealRequest{1, 100, {}}, owner,
            [&](const VPDealResponse& reply) { heard += std::to_string(reply.isSuccess) + reply.errorString + "|"; });
        return request().requestId;
    };
    Record noHand;
    noHand.set("q", "h1");
    ExpectedLog first("The reply to VPDeal does not decode: missing key o");
    receive(encode(ReplyEnvelope{-10, send(), true, noHand}));

    auto noSuccess = encode(ReplyEnvelope{-10, send(), true});
    noSuccess.remove("Q");
    ExpectedLog second("VPDeal failed! error=, errorString=missing key Q");
    receive(noSuccess);
    CHECK(heard == "0missing key o|0missing key Q|");
    CHECK(player.credits() == 1000);
}

TEST_CASE_FIXTURE(Desk, "link: messages wait while the app is away, and a callback may send it away again")
{
    std::string heard;
    link.transactionHandler.on(RECEIVED<PlayerUpdatedEvent>, owner, [&](const PlayerUpdatedEvent& event) {
        heard += std::to_string(event.credits) + " ";
        if (event.credits == 2)
            link.transactionHandler.pause();
        if (event.credits == 5)
            login();
    });
    link.transactionHandler.send(PlayerCardRequest{7}, owner, [](const PlayerCardResponse&) {});
    link.transactionHandler.pause();
    for (const int credits : {1, 2, 3})
        say(PlayerUpdatedEvent{credits});
    CHECK(player.credits() == 1000);
    clock.time += 60'000;
    link.transactionHandler.resume();
    CHECK_FALSE(link.transactionHandler.giveUpAfter(15'000)); // its answer may just be coming
    CHECK(heard == "1 2 ");
    say(PlayerUpdatedEvent{5});
    say(PlayerUpdatedEvent{6});
    link.transactionHandler.resume();
    CHECK(heard == "1 2 3 5 "); // what is from before a new login does not count
}

TEST_CASE_FIXTURE(Desk, "link: every request is answered exactly once, over however many links")
{
    std::string heard;
    const auto send = [&](std::int64_t card) {
        link.transactionHandler.send(PlayerCardRequest{card}, owner,
            [&, card](const PlayerCardResponse& reply) { heard += std::to_string(card) + (reply.isSuccess ? "yes " : "no "); });
    };
    auto& server = link.transactionHandler;
    std::optional<Lifetime> table(std::in_place);
    server.send(PlayerCardRequest{0}, *table, [](const PlayerCardResponse&) {});
    send(1);
    send(2);
    network.reports.closed();
    CHECK(player.state() == PlayerState::Disconnected);
    send(3);
    login();
    table.reset(); // What he has asked for there would happen unseen.
    network.sent.clear();
    server.release();
    CHECK(network.sent.size() == 3);
    CHECK(request().requestId == 3); // a login starts the ids again
    reply(PlayerCardResponse{{}, 5, {}});

    const ExpectedLog lost("errorString=ConnectionLost");
    server.giveUp(server.takeOpenRequests());
    CHECK(heard == "3yes "); // never inside the call that ends it
    loop.turn();
    login();
    server.release();
    loop.turn();
    CHECK(heard == "3yes 1no 2no ");
}

TEST_CASE_FIXTURE(Desk, "link: what is no message harms nobody")
{
    struct Case {
        const char* log;
        Record message;
    };
    Record unknown;
    unknown.set("A", Byte{-5});
    auto noPayload = encodeEvent(PlayerUpdatedEvent{5});
    noPayload.remove("B");
    const Case cases[]
        = {{"MessageType not found for this: {}", {}}, {"MessageType not found for this: {MessageType=-5}", unknown},
            {"PlayerUpdatedEvent does not decode: missing key B", noPayload},
            {"LobbyUpdateEvent does not decode: missing key A", encode(EventEnvelope{4, {}})}};
    for (const auto& c : cases) {
        ExpectedLog expected(c.log);
        receive(c.message);
    }
    say(PlayerUpdatedEvent{5});
    CHECK(player.credits() == 5);
}
