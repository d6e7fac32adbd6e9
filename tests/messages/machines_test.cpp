#include "messages/bingo/messages.h"
#include "messages/slots/messages.h"
#include "messages/tournaments/messages.h"
#include <doctest/doctest.h>

TEST_CASE("messages: a win's type says what else it tells, and one of an unknown type still counts")
{
    auto win = encode(SlotOutcome{3, 500, 2, WaysOutcome{4, 5, 243, 7, true}});
    const auto ways = decode<SlotOutcome>(win);
    REQUIRE(ways);
    CHECK(std::get<WaysOutcome>(ways->details).numberOfWays == 243);

    win.set("J", Byte{14}); // its reels stand where others have a single one
    CHECK(decode<SlotOutcome>(win).error() == "missing key D");
    win.set("D", 1);
    win.set("N", Integers{2, 0, 1, 1, 4});
    CHECK(std::get<LineScatterOutcome>(decode<SlotOutcome>(win)->details).reels == Jagged2D{{0, 1}, {4}});
    win.set("N", Integers{2, 0});
    CHECK(decode<SlotOutcome>(win).error() == "a list that ends too early under key N");

    for (const int type : {-1, 15}) {
        win.set("J", Byte(type));
        const auto unknown = decode<SlotOutcome>(win);
        REQUIRE(unknown);
        CHECK(unknown->details.index() == 0);
        CHECK(unknown->creditsValue == 500);
        CHECK(unknown->spinsValue == 2);
    }
}

TEST_CASE("messages: a spin without a bet leaves the history readable")
{
    SpinHistoryResponse sent;
    sent.spinHistory.resize(2);
    sent.spinHistory[0].originalSlotSpinRequest = {7, {}};
    sent.spinHistory[1].originalSlotSpinRequest = {8, SlotBet{2, 25, 5000}};
    const auto history = decode<SpinHistoryResponse>(encode(sent));
    REQUIRE(history);
    CHECK(!history->spinHistory[0].originalSlotSpinRequest->bet);
    CHECK(history->spinHistory[1].originalSlotSpinRequest->bet->totalBet == 5000);
}

TEST_CASE("messages: only a valid bingo has a rank")
{
    const struct {
        bool isValid, hasRank;
        int rank; // 0: does not decode
    } cases[] = {{true, true, 3}, {true, false, 0}, {false, true, -1}, {false, false, -1}};
    for (const auto& c : cases) {
        CAPTURE(c.isValid);
        CAPTURE(c.hasRank);
        Record record;
        record.set("CE", c.isValid);
        if (c.hasRank)
            record.set("BA", 3);
        const auto reply = decode<BingoBingoResponse>(record);
        CHECK((reply ? reply->rank() : 0) == c.rank);
    }
}

TEST_CASE("messages: what was not sent is not the same as nothing")
{
    SlotSpinRequest spin{.gameId = 7, .isBonus = false};
    spin.gaffe.emplace().option = "";
    Record expected, gaffe;
    gaffe.set("M", "");
    expected.set("D", Short{7});
    expected.set("W", false);
    expected.set("U", gaffe);
    CHECK(encode(spin) == expected);

    SlotInitResponse machine;
    CHECK(!decode<SlotInitResponse>(encode(machine))->symbols);
    machine.symbols.emplace();
    CHECK(decode<SlotInitResponse>(encode(machine))->symbols->empty());

    auto run = encode(PlayerTournament{.state = TournamentState::Closed, .endDate = 0});
    CHECK(*run.find("AC") == Record::Value("CLOSED"));
    CHECK(decode<PlayerTournament>(run)->endDate == 0);
    run.remove("BC");
    run.set("AC", "PAUSED");
    CHECK(!decode<PlayerTournament>(run)->endDate);
    CHECK(decode<PlayerTournament>(run)->state == TournamentState::None);
}
