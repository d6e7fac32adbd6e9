#include "messages/engine/login.h"
#include "messages/poker/messages.h"
#include <doctest/doctest.h>

namespace {
template <class Reply> Reply received(const Record& record)
{
    const auto envelope = decode<ReplyEnvelope>(record);
    REQUIRE(envelope);
    Reply reply;
    REQUIRE(readReply(*envelope, reply) == "");
    return reply;
}
}

TEST_CASE("messages: a deal's request and reply in their envelopes")
{
    Record payload;
    payload.set("D", Short{3});
    payload.set("T", Long{500});
    Record request;
    request.set("A", Byte{-10});
    request.set("O", Byte{5});
    request.set("B", payload);
    CHECK(encodeRequest(VPDealRequest{3, 500, {}}, 5) == request);

    VPDealResponse sent;
    sent.isSuccess = true;
    sent.gameInstanceId = "h1";
    sent.hand = {0, 13, 26, 39, 65};
    sent.casinoContext = VPDealContext{{0, 4}};
    const auto reply = received<VPDealResponse>(encodeReply(sent, -10, 5));
    CHECK(reply.gameInstanceId == "h1");
    CHECK(reply.hand == sent.hand);
    CHECK(reply.handType == -1);
    CHECK(reply.casinoContext->autoHeld == std::vector{0, 4});
}

TEST_CASE("messages: a failed reply holds the error and nothing else")
{
    VPDealResponse failed;
    failed.errodCode = -26;
    failed.errorString = "too little";
    failed.errorUUID = "u1";
    auto record = encodeReply(failed, ReplyEnvelope::GENERIC_ERROR, 5);
    record.set("B", encode(VPDealResponse{{}, "h1", {}, 2, {}}));
    const auto reply = received<VPDealResponse>(record);
    CHECK(!reply.isSuccess);
    CHECK(reply.errodCode == -26);
    CHECK(reply.errorUUID == "u1");
    CHECK(reply.gameInstanceId.empty());

    // A success without a payload leaves all fields at their defaults, and its error keys count for nothing.
    record = encode(ReplyEnvelope{-15, 5, true, {}, -26, "no", "u2"});
    const auto empty = received<VPCompleteGameResponse>(record);
    CHECK(empty.isSuccess);
    CHECK(empty.credits == -1);
    CHECK(empty.errodCode == Response::NO_CODE);
}

TEST_CASE("messages: of two casino records the one under B counts")
{
    VPGameState state;
    state.hand = {1, 2, 3, 4, 5};
    auto record = encode(state);
    record.set("d", encode(VPDealContext{{1}}));
    CHECK(decode<VPGameState>(record)->casinoContext->autoHeld == std::vector{1});
    record.set("B", encode(VPDealContext{{2}}));
    CHECK(decode<VPGameState>(record)->casinoContext->autoHeld == std::vector{2});

    auto game = encode(GameRecord{});
    game.set("d", encode(GameCasinoData{}));
    Record later;
    later.set("H", true);
    game.set("B", later);
    CHECK(decode<GameRecord>(game)->casinoContext->comingSoon);
}

TEST_CASE("messages: a notification's type says what its details are")
{
    Notification sent;
    sent.type = 5;
    sent.id = "n1";
    sent.details = RewardNotification{.credits = 500, .friendId = std::int64_t{1} << 40};
    auto record = encode(sent);
    const auto reward = decode<Notification>(record);
    REQUIRE(reward);
    REQUIRE(reward->reward());
    CHECK(reward->reward()->friendId == std::int64_t{1} << 40);
    CHECK(reward->reward()->rewardType() == RewardNotification::Credits);

    record.set("AE", Byte{6}); // a purchase has the same key for its credits
    CHECK(std::get<PurchaseCompleteNotification>(decode<Notification>(record)->details).credits == 500);
    record.set("AE", Byte{8}); // a finished tournament must have a rank
    CHECK(decode<Notification>(record).error() == "missing key 62");
    record.set("AE", Byte{99});
    CHECK(!decode<Notification>(record)->isKnown());
    record.set("AE", Byte{Notification::MESSAGE});
    CHECK(decode<Notification>(record)->isKnown());
    record.remove("AC"); // its state
    CHECK(decode<Notification>(record).error() == "missing key AC");
}
