// Nanoseconds for messages, each the best of several rounds:
//   a message of 12 fields from struct to bytes and back;
//   a deal's reply from bytes to the player model and its sender.
#include "link/client_link.h"
#include "testing/deaf_network.h"
#include "testing/test_clock.h"
#include "wire/binary.h"
#include <chrono>
#include <cstdio>

namespace {
struct BenchSeat {
    int place = 3;
    std::int64_t credits = 1234567;
    static constexpr auto fields()
    {
        return std::tuple{required<Short>("p", &BenchSeat::place), required<Long>("c", &BenchSeat::credits)};
    }
};
struct Sample {
    int kind = 7, flags = -127, x = -120, y = 300, bet = 25;
    std::int64_t account = 9876543210123, time = 1700000000000;
    std::string name = "player one", text = "a short line of text for the table";
    std::vector<int> cards{12, 25, 38, 51, 7};
    BenchSeat seat;
    bool last = true;
    static constexpr auto fields()
    {
        using M = Sample;
        return std::tuple{required<Byte>("A", &M::kind), required<Byte>("B", &M::flags), required<Short>("C", &M::x),
            required<Short>("D", &M::y), required<Short>("E", &M::bet), required<Long>("F", &M::account),
            required<Long>("G", &M::time), required<std::string>("H", &M::name), required<std::string>("I", &M::text),
            required<Shorts>("J", &M::cards), required<Record>("K", &M::seat), required<bool>("L", &M::last)};
    }
};

constexpr int ROUNDS = 20, TIMES = 20000;

template <class Work> void measure(const char* what, Work work)
{
    using Clock = std::chrono::steady_clock;
    double best = 1e9;
    for (int round = 0; round < ROUNDS; ++round) {
        const auto start = Clock::now();
        for (int i = 0; i < TIMES; ++i)
            work();
        best = std::min(best, std::chrono::duration<double, std::nano>(Clock::now() - start).count() / TIMES);
    }
    std::printf("%-28s %6.0f ns\n", what, best);
}

void measureDeal()
{
    TestClock clock;
    Loop loop(clock);
    DeafNetwork network;
    Lifetime owner;
    ClientLink link(loop, network);
    link.connectionHandler.login({}, owner, [](const auto&) {});
    network.reports.opened(true);
    link.model.catalogue.add({1, true, GameType::VideoPoker, {}, GamePlayerData{}});

    VPDealResponse reply;
    reply.isSuccess = true;
    reply.gameInstanceId = "a hand's rather long identifier";
    reply.hand = {12, 25, 38, 51, 7};
    reply.casinoContext = VPDealContext{{0, 1, 2}};
    const auto frame
        = encodeFrame(PluginMessageFrame{std::string(CASINO_PLUGIN), encodeReply(reply, VPDealRequest::MESSAGE_TYPE.id, 1)});
    int heard = 0;
    const auto ask = [&] {
        link.transactionHandler.restart(); // so that the request has the id that the frame answers
        link.transactionHandler.send(
            VPDealRequest{1, 100, {}}, owner, [&](const VPDealResponse& dealt) { heard += dealt.isSuccess; });
    };
    measure("ask for a deal", [&] {
        ask();
        link.transactionHandler.takeOpenRequests();
    });
    measure("the same, and its reply", [&] {
        ask();
        network.reports.received(frame);
    });
    if (heard != ROUNDS * TIMES)
        std::puts("replies were lost");
}
}

int main()
{
    Sample sample, back;
    std::string bytes;
    measure("encode 12 fields", [&] {
        bytes.clear();
        BinaryWriter(bytes).value(encode(sample));
    });
    measure("decode 12 fields", [&] {
        BinaryReader reader(bytes);
        back = *decode<Sample>(reader.value<Record>());
    });
    measureDeal();
    std::printf("%zu bytes\n", bytes.size());
    return back.cards == sample.cards ? 0 : 1;
}
