#include "shelf/core/array_utils.h"
#include "shelf/core/base64.h"
#include "shelf/core/byte_utils.h"
#include "shelf/core/cleanup_utils.h"
#include "shelf/core/display_names.h"
#include "shelf/core/log_util.h"
#include "shelf/core/speed_test.h"
#include "shelf/core/string_utils.h"
#include "shelf/core/time_utils.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <set>

using namespace std::string_literals;

TEST_CASE("shelf: accounts and origins by the names that people know")
{
    CHECK(AccountTypeId::displayName(AccountTypeId::NOLVAR) == "Vanto");
    CHECK(AccountTypeId::displayName(6) == std::nullopt);
    CHECK(AccountTypeId::displayName(-1) == std::nullopt);
    CHECK(OriginId::displayName(OriginId::ANDROID) == "Android");
    CHECK(AuthenticationType::byAccountTypeId(2) == "facebook");
    CHECK(AuthenticationType::byAccountTypeId(0) == "nolvar");
}

TEST_CASE("shelf: named values come into a text between any marks, and are not searched themselves")
{
    const StringUtils::Values values{{"name", "Ann"}, {"self", "x@self@"}};
    const struct {
        const char *text, *open, *close, *result;
    } cases[]{
        {"Hello @name@!", "@", "", "Hello Ann!"},
        {"@self@name@", "@", "", "x@self@name@"},
        {"a@b@name@", "@", "", "a@bAnn"},
        {"{x{name}} {y}", "{", "}", "{xAnn} {y}"},
        {"<<<name>> <<name>", "<<", ">>", "<Ann <<name>"},
    };
    for (const auto& [text, open, close, result] : cases)
        CHECK(StringUtils::format(text, values, open, close) == result);
}

TEST_CASE("shelf: texts are split, joined and replaced")
{
    CHECK(StringUtils::replaceAll("a.b.c", ".", "--") == "a--b--c");
    CHECK(StringUtils::replaceAll("aéb", "", "-") == "a-é-b");
    CHECK(StringUtils::parseArray("\ten-us ,, en_gb,") == std::vector{"en-us"s, "en_gb"s});
    CHECK(StringUtils::parseArray(" , ") == std::vector{""s});
    CHECK(StringUtils::parseArray("").empty());
    CHECK(StringUtils::parseArray<double>("1, x, -2.5") == std::vector{1., 0., -2.5});
    CHECK(StringUtils::removeWhiteSpace(" a \r\n b", "_") == "_a_b");
    CHECK(StringUtils::toBoolean("YES"));
    CHECK(!StringUtils::toBoolean("no"));
    CHECK(StringUtils::repetativeString("ab", 3, "-") == "ab-ab-ab");
    CHECK(StringUtils::repetativeString("ab", 0, "-") == "ab");
}

TEST_CASE("shelf: a pattern is replaced until it is gone, but never for ever")
{
    CHECK(StringUtils::replacePattern("a((()))b", std::regex("\\(\\)"), "") == "ab");
    CHECK(StringUtils::replacePattern("xa", std::regex("a"), "a") == "xa");
    CHECK(StringUtils::replacePattern("xa", std::regex("a"), "aa").size() < 1 << 18);
}

TEST_CASE("shelf: times are split and written")
{
    constexpr auto Time = TimeUtils::DAY + 2 * TimeUtils::HOUR + 3 * TimeUtils::MINUTE + 4 * TimeUtils::SECOND + 56;
    CHECK(TimeUtils::getTimeString(Time) == "01:02:03:04:056");
    CHECK(TimeUtils::getTimeString(Time, "H:MM:SS.mm") == "2:03:04.05");
    CHECK(TimeUtils::getTimeString(4294967295, "D") == "49");
    CHECK(TimeUtils::getSeconds(250) == 250);
    CHECK(TimeUtils::getSeconds(251) == 0.251);
    CHECK(TimeUtils::getMilliseconds(99) == 99000);
    CHECK(TimeUtils::getMilliseconds(100) == 100);
}

TEST_CASE("shelf: bits are read from the highest on, and never beyond the end")
{
    BitArray bits("\xA5\x3C\xFF");
    CHECK(bits.readBits(4) == -6);
    CHECK(bits.readUnsignedBits(3) == 2u);
    bits.align();
    CHECK(bits.readUnsignedBits(10) == 0xF3u);
    CHECK(!bits.readUnsignedBits(7));
    CHECK(bits.readUnsignedBits(6) == 63u);
    CHECK(!bits.readUnsignedBits(0));
    CHECK(!BitArray("12345678").readBits(32));
    CHECK(BitArray("\x80\0\0\0"s).readBits(31) == -(1 << 30));
}

TEST_CASE("shelf: bytes become numbers")
{
    using ByteUtils::Read;
    CHECK(ByteUtils::parseNumbers("\xFF\xFF\xFF\xFE\0\0\1\0"s, Read::Integer) == std::vector{-2, 256});
    CHECK(ByteUtils::parseNumbers("\xFF\2"s, Read::Byte) == std::vector{-1, 2});
    CHECK(ByteUtils::parseNumbers("\xFF\0"s, Read::Boolean) == std::vector{1, 0});
    CHECK(!ByteUtils::parseNumbers("12345", Read::Integer));
    CHECK(ByteUtils::readBits("\5", 1, 2) == 2);
    CHECK(ByteUtils::readBits("\x80\1", 7, 8) == 3);
    CHECK(!ByteUtils::readBits("\5", 0, 9));
    CHECK(colorRGB(255, 128, 0) == 0xFF8000);
    CHECK(colorRGB(0, 0, 256) == 0x000100);
    CHECK(ByteUtils::kilobytes(1536) == 1.5);
    CHECK(ByteUtils::megabytes(1 << 20) == 1);
}

TEST_CASE("shelf: Base64 there and back")
{
    const std::pair<std::string, const char*> cases[]{
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xFF\0"s, "+/8A"}, {"foobar", "Zm9vYmFy"}};
    for (const auto& [bytes, text] : cases) {
        CHECK(Base64::encode(bytes) == text);
        CHECK(Base64::decode(text) == bytes);
    }
    for (const auto* broken : {"Zg", "Zg=", "Z===", "Zm 9v===", "Zg==Zg=="})
        CHECK(!Base64::decode(broken));
}

TEST_CASE("shelf: lists are shuffled, joined, searched and sorted")
{
    const std::vector list{3, 1, 2};
    std::set<std::vector<int>> orders;
    std::set<int> chosen;
    for (int i = 0; i < 300; ++i) {
        orders.insert(ArrayUtils::shuffle(list));
        chosen.insert(ArrayUtils::chooseRandom(list, {1}).value());
    }
    CHECK(orders.size() == 6);
    CHECK(chosen == std::set{2, 3});
    CHECK(!ArrayUtils::chooseRandom(list, {1, 2, 3}));

    CHECK(ArrayUtils::combine(list, std::vector<int>(), std::vector{7}) == std::vector{3, 1, 2, 7});
    CHECK(ArrayUtils::indexOfMatch(
              list, [](int number) { return number < 3; }, 2)
        == 2);
    CHECK(ArrayUtils::indexOfMatch(
              list, [](int) { return true; }, 9)
        == -1);
    CHECK(ArrayUtils::generateArray(0, 2, 3) == std::vector<std::vector<int>>{{0, 0, 0}, {0, 0, 0}});

    std::vector<std::pair<int, char>> pairs{{1, 'b'}, {2, 'a'}, {1, 'a'}};
    ArrayUtils::sortVectorOn(pairs, &std::pair<int, char>::first, ArrayUtils::Sorting::Falling);
    CHECK(pairs == std::vector<std::pair<int, char>>{{2, 'a'}, {1, 'b'}, {1, 'a'}});
}

namespace casino::poker {
struct Dealer { };
}
TEST_CASE("shelf: a class by its full name, for its logger")
{
    CHECK(LogUtil::categoryFor<casino::poker::Dealer>() == "casino.poker.Dealer");
}

TEST_CASE("shelf: a function is timed over many calls")
{
    LoggedLines log;
    TestClock clock;
    SpeedTest::test(
        clock, [&] { clock.time += 2; }, "two milliseconds");
    CHECK(log.lines.back() == "DEBUG [SpeedTest] 1000 iterations took 2000 ms");
}

TEST_CASE("shelf: what is cleared away ends, whoever held it")
{
    const auto shared = std::make_shared<int>();
    std::vector list{shared, shared};
    std::map<int, std::shared_ptr<int>> map{{1, shared}};
    auto single = shared;
    CleanupUtils::destroyElementsOf(list, map);
    CleanupUtils::destroyAll(single);
    CHECK(shared.use_count() == 1);
}
