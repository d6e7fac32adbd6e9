#include "page/member.h"
#include "page/news.h"
#include "testing/logged.h"

TEST_CASE("page: one line of the news follows the other every five seconds, whatever the service and the player do")
{
    Member member;
    auto& platform = *member.app.platform;
    member.setNews(R"(["one","[[spins]] or {SPINS} of [[spins]]","Buttons.OK"])");
    News news(member.app.resources);
    std::vector<std::string> lines;
    const Lifetime owner;
    news.on(News::LINE, owner, [&](const std::string& line) { lines.push_back(line); });
    const auto counts = [&](std::size_t count) { return platform.waitFor([&] { return lines.size() == count; }); };
    REQUIRE(counts(1));
    platform.pass(4900);
    CHECK(lines.size() == 1);
    platform.pass(200);
    CHECK(lines == std::vector<std::string>{"one", "0 or 0 of 0"});

    platform.setActive(false);
    platform.pass(20'000);
    CHECK(lines.size() == 2);
    for (const bool isActive : {true, false, true}) // the first answer comes too late
        platform.setActive(isActive);
    REQUIRE(counts(3));
    CHECK(lines.back() == "OK");
    platform.pass(10'100);
    CHECK(lines.size() == 5);

    const LoggedLines log;
    const ExpectedLog expected("unknown error");
    member.setNews("");
    platform.setActive(false);
    platform.setActive(true);
    REQUIRE(platform.waitFor([&] { return log.contain("unknown error"); }));
    platform.pass(10'000);
    CHECK(lines.size() == 5);
    member.setNews(R"(["other"])");
    platform.pass(5 * 60'000 - 9'900);
    REQUIRE(counts(6));
    CHECK(lines.back() == "other");
}
