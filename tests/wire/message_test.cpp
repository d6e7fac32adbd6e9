#include "wire/message.h"
#include <array>
#include <doctest/doctest.h>

namespace {
enum class TableKind { Slots, Poker };
enum class Mood { Unknown, Calm, Wild };
constexpr std::array<std::string_view, 3> namesOf(Mood)
{
    return {"", "CALM", "WILD"};
}
struct SeatMessage {
    int place = 0;
    static constexpr auto fields() { return std::tuple{required<Short>("D", &SeatMessage::place)}; }
    friend bool operator==(const SeatMessage&, const SeatMessage&) = default;
};
struct LineWin {
    int line = 0;
    static constexpr auto fields() { return std::tuple{required<Integer>("D", &LineWin::line)}; }
};
struct PickWin {
    Jagged2D picked;
    static constexpr auto fields() { return std::tuple{required<Integers>("D", &PickWin::picked)}; }
};
struct WinMessage {
    int kind = -1;
    std::variant<NoFields, LineWin, PickWin> details;
    double factor = 0;
    Mood mood = Mood::Unknown;
    std::size_t detailsIndex() const { return std::size_t(kind) + 1; }
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("J", &WinMessage::kind), chosenFields(&WinMessage::details, &WinMessage::detailsIndex),
            alwaysWritten<double>("K", &WinMessage::factor), optional<std::string>("M", &WinMessage::mood)};
    }
};
struct TableMessage {
    TableKind kind = TableKind::Slots;
    std::int64_t bet = 0;
    int won = -1;
    bool isClosed = false;
    std::optional<std::vector<int>> held;
    std::vector<SeatMessage> seats;
    std::optional<SeatMessage> dealer;
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("AE", &TableMessage::kind), required<Long>("T", &TableMessage::bet),
            optional<Integer>("Z", &TableMessage::won), alwaysWritten<bool>("r", &TableMessage::isClosed),
            optional<std::vector<Byte>>("AN", &TableMessage::held), required<Records>("c", &TableMessage::seats),
            optional<Record>("d", &TableMessage::dealer), alsoReadFrom<Record>("B", &TableMessage::dealer)};
    }
    friend bool operator==(const TableMessage&, const TableMessage&) = default;
};
}

TEST_CASE("wire: a message's fields are written in their kinds and only when they should be")
{
    TableMessage table;
    table.kind = TableKind::Poker;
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

TEST_CASE("wire: fields that depend on a number stand among the others")
{
    Record record;
    record.set("J", Byte{1});
    record.set("D", Integers{2, 5, 6, 0});
    record.set("K", 0.25);
    record.set("M", "WILD");
    const auto pick = decode<WinMessage>(record);
    REQUIRE(pick);
    CHECK(std::get<PickWin>(pick->details).picked == Jagged2D{{5, 6}, {}});
    CHECK(pick->factor == 0.25);
    CHECK(pick->mood == Mood::Wild);
    CHECK(encode(*pick) == record);

    record.set("J", Byte{0}); // another kind reads another type under the same key
    CHECK(decode<WinMessage>(record).error() == "wrong kind under key D");
    record.remove("D");
    CHECK(decode<WinMessage>(record).error() == "missing key D");
    record.set("J", Byte{2});
    record.set("M", "SHY");
    const auto unknown = decode<WinMessage>(record);
    REQUIRE(unknown);
    CHECK(unknown->details.index() == 0);
    CHECK(unknown->mood == Mood::Unknown);
    CHECK(unknown->factor == 0.25);
}
