#include "wire/binary.h"
#include "wire/frame.h"
#include <doctest/doctest.h>

namespace {
std::string bytes(std::initializer_list<int> values)
{
    std::string result;
    for (const int value : values)
        result += static_cast<char>(value);
    return result;
}

std::string errorOf(const std::string& stream)
{
    FrameReader reader;
    reader.add(stream);
    while (reader.next()) { }
    return std::string(reader.error());
}

// A login frame that is right but for what the record holds.
std::string frameWith(const std::string& record)
{
    const std::string body = bytes({1}) + record;
    return bytes({0, 0, static_cast<int>(body.size() >> 8), static_cast<int>(body.size() & 255)}) + body;
}

Record everyKind()
{
    Record inner;
    inner.set("x", Records{Record{}, Record{}});
    Record record;
    record.set("A", Byte{-10});
    record.set("s", Short{-300});
    record.set("i", Integer{70000});
    record.set("l", Long{-9876543210123});
    record.set("f", true);
    record.set("t", "Zoë");
    record.set("r", inner);
    record.set("d", -0.1);
    record.set("AN", std::vector<Byte>{0, 4, -1});
    record.set("o", Shorts{12, 65});
    record.set("I", Integers{});
    record.set("L", Longs{1, -1});
    record.set("F", std::vector<bool>{true, false});
    record.set("T", std::vector<std::string>{"", "b"});
    return record;
}
}

TEST_CASE("wire: a frame has exactly the agreed bytes")
{
    Record record;
    record.set("A", Byte{-10});
    record.set("o", Shorts{12, 300});
    CHECK(encodeFrame(PluginRequestFrame{"P", record})
        == bytes({0, 0, 0, 31, 3, 0, 0, 0, 1, 'P', 0, 0, 0, 2, 0, 0, 0, 1, 'A', 1, 246, 0, 0, 0, 1, 'o', 18, 0, 0, 0, 2, 0, 12, 1,
            44}));
    CHECK(encodeFrame(PingFrame{}) == bytes({0, 0, 0, 1, 5}));
    std::string real;
    BinaryWriter(real).value(-1.5);
    CHECK(real == bytes({191, 248, 0, 0, 0, 0, 0, 0}));
}

TEST_CASE("wire: frames come through whole, in pieces of any size")
{
    const auto record = everyKind();
    const auto stream = encodeFrame(PluginMessageFrame{"P", record}) + encodeFrame(IdleWarningFrame{})
        + encodeFrame(LoginAnswerFrame{true, "u", record, "e"});
    for (const std::size_t piece : {1ul, 3ul, stream.size()}) {
        FrameReader reader;
        std::vector<Frame> frames;
        for (std::size_t at = 0; at < stream.size(); at += piece) {
            reader.add(std::string_view(stream).substr(at, piece));
            while (auto frame = reader.next())
                frames.push_back(std::move(*frame));
        }
        REQUIRE(frames.size() == 3);
        CHECK(std::get<PluginMessageFrame>(frames[0]).record == record);
        CHECK(std::holds_alternative<IdleWarningFrame>(frames[1]));
        CHECK(std::get<LoginAnswerFrame>(frames[2]).errorName == "e");
    }
}

TEST_CASE("wire: broken frames are refused")
{
    const auto nested = [](int levels) {
        std::string record = bytes({0, 0, 0, 0});
        for (int i = 1; i < levels; ++i)
            record = bytes({0, 0, 0, 1, 0, 0, 0, 1, 'B', 7}) + record;
        return frameWith(record);
    };
    const struct {
        std::string what;
        std::string stream, error;
    } cases[] = {
        {"16 levels", nested(16), ""},
        {"17 levels", nested(17), "nested too deep"},
        {"length 0", bytes({0, 0, 0, 0}), "a frame of impossible length"},
        {"a length above 1 MiB, before its body comes", bytes({0, 16, 0, 1}), "a frame of impossible length"},
        {"kind 0", bytes({0, 0, 0, 1, 0}), "a frame of unknown kind"},
        {"kind 9", bytes({0, 0, 0, 1, 9}), "a frame of unknown kind"},
        {"a ping with a body", bytes({0, 0, 0, 2, 5, 0}), "bytes left over"},
        {"an unknown kind of value", frameWith(bytes({0, 0, 0, 1, 0, 0, 0, 1, 'A', 9, 0})), "unknown kind of value"},
        {"a text longer than the rest", frameWith(bytes({0, 0, 0, 1, 0, 0, 0, 1, 'A', 6, 255, 255, 255, 255, 0})),
            "a count or length beyond the end"},
        {"more longs than bytes", frameWith(bytes({0, 0, 0, 1, 0, 0, 0, 1, 'A', 20, 0, 0, 0, 1, 1, 2, 3, 4})),
            "a count or length beyond the end"},
        {"more entries than bytes", frameWith(bytes({0, 1, 0, 0})), "a count or length beyond the end"},
        {"half a number", frameWith(bytes({0, 0, 0, 1, 0, 0, 0, 1, 'A', 3, 1, 2})), "ends too early"},
    };
    for (const auto& c : cases) {
        CAPTURE(c.what);
        CHECK(errorOf(c.stream) == c.error);
    }
}
