#include "core/secrets.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <memory>

TEST_CASE("core: a log message's placeholders take every kind of value, and braces inside a value stay")
{
    LoggedLines log;
    const Logger logger("Lobby", "List");
    const std::string name = "{b}";
    logger.info(
        "{a}{b} {c} {d} {{e} {missing} {a", {{"a", name}, {"b", 7u}, {"c", 0.25}, {"d", true}, {"e", std::int64_t{-1} << 40}});
    REQUIRE(log.lines.size() == 4);
    CHECK(log.lines[0] == "DEBUG [Logger] Instantiate Logger.");
    CHECK(log.lines[1] == "DEBUG [Logger] Register LogExtension: LoggedLines");
    CHECK(log.lines[2] == "DEBUG [Lobby.List] Instantiate Lobby.List");
    CHECK(log.lines[3] == "INFO [Lobby.List] {b}7 0.25 true {-1099511627776 {missing} {a");
}

TEST_CASE("core: a log target takes its level and worse, and may end itself and log inside a record")
{
    struct Fragile final : LogTarget {
        std::unique_ptr<Fragile>& owner;
        explicit Fragile(std::unique_ptr<Fragile>& owner_)
            : LogTarget(LogLevel::Info)
            , owner(owner_)
        {
            start("Fragile");
        }
        void write(const LogRecord&) override
        {
            auto keptToTheEnd = std::move(owner);
            keptToTheEnd->stop();
            Logger("Fragile").info("gone");
        }
    };
    std::unique_ptr<Fragile> fragile;
    fragile = std::make_unique<Fragile>(fragile);
    LoggedLines log(LogLevel::Info);
    const Logger logger("Test");
    logger.debug("dropped");
    CHECK(fragile);
    logger.info("first");
    CHECK(!fragile);
    CHECK(log.lines == std::vector<std::string>{"INFO [Fragile] gone", "INFO [Test] first"});
}

TEST_CASE("core: no log record shows a secret, whoever writes it")
{
    LoggedLines log;
    hideFromLog("c2VjcmV0==");
    hideFromLog("se+cr/et");
    hideFromLog("you"); // too short to be told from words
    Logger("Test").info("GET /x?token=c2VjcmV0%3D%3D for you: {id}", {{"id", "c2VjcmV0c2VjcmV0"}});
    CHECK(log.lines.back() == "INFO [Test] GET /x?token=***%3D%3D for you: ******");
    Logger("Test").info("GET /x?token=se%2Bcr%2Fet");
    CHECK(log.lines.back() == "INFO [Test] GET /x?token=***");
}

TEST_CASE("core: a warning that is expected does not fail the test")
{
    const ExpectedLog expected("no texture");
    Logger("Test").warn("no texture {name}", {{"name", "card"}});
}

TEST_CASE("core: a warning that is not expected fails the test" * doctest::should_fail())
{
    Logger("Test").warn("surprise");
}
