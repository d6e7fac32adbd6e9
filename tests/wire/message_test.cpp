#include "wire/message.h"
#include <doctest/doctest.h>

namespace {
enum class Kind { Slots, Poker };
struct SeatMessage {
    int place = 0;
    static constexpr auto fields() { return std::tuple{required<Short>("D", &SeatMessage::place)}; }
    friend bool operator==(const SeatMessage&, const SeatMessage&) = default;
};
struct TableMessage {
    Kind kind = Kind::Slots;
    std::int64_t bet = 0;
    int won = -1;
    bool isClosed = false;
    std::optional<std::vector<int>> held;
    std::vector<SeatMessage> seats;
    std::optional<SeatMessage> dealer;
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("AE", &TableMessage::kind), required<Long>("T", &TableMessage::bet),
            optional<Integer>("Z", &TableMessage::won), usual<bool>("r", &TableMessage::isClosed),
            optional<std::vector<Byte>>("AN", &TableMessage::held), required<Records>("c", &TableMessage::seats),
            optional<Record>("d", &TableMessage::dealer), alternative<Record>("B", &TableMessage::dealer)};
    }
    friend bool operator==(const TableMessage&, const TableMessage&) = default;
};
}

TEST_CASE("wire: a message's fields are written in their kinds and only when they should be")
{
    TableMessage table;
    table.kind = Kind::Poker;
    table.bet = 500;
    Record expected;
    expected.set("AE", Byte{1});
    expected.set("T", Long{500});
    expected.set("r", false);
    expected.set("c", Records{});
    CHECK(encode(table) == expected);

    table.won = 0;
    table.held.emplace(); // an empty list is written, a missing one is not
    table.seats = {{3}, {4}};
    table.dealer = {5};
    const auto record = encode(table);
    CHECK(*record.find("AN") == Record::Value(std::vector<Byte>{}));
    CHECK(decode<TableMessage>(record) == table);
}

TEST_CASE("wire: integers and lists of them are read from any width")
{
    Record record;
    record.set("AE", Integer{1});
    record.set("T", Short{500});
    record.set("Z", Long{70000});
    record.set("AN", Longs{1, 4});
    record.set("c", Records{});
    const auto result = decode<TableMessage>(record);
    REQUIRE(result);
    CHECK(result->won == 70000);
    CHECK(result->held == std::vector{1, 4});
}

TEST_CASE("wire: what does not fit is an error that names the key")
{
    TableMessage table;
    table.seats = {{3}};
    const auto good = encode(table);
    const auto errorWith = [&](auto change) {
        auto record = good;
        change(record);
        return decode<TableMessage>(record).error();
    };
    CHECK(errorWith([](Record& r) { r.remove("T"); }) == "missing key T");
    CHECK(errorWith([](Record& r) { r.set("T", "500"); }) == "wrong kind under key T");
    CHECK(errorWith([](Record& r) { r.set("Z", Long{1} << 40); }) == "number too large under key Z");
    CHECK(errorWith([](Record& r) { r.set("c", Records{Record{}}); }) == "missing key D under key c");
    CHECK(errorWith([](Record& r) { r.remove("r"); }).empty());
}
