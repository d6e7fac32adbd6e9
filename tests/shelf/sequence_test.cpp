#include "shelf/core/sequence.h"
#include <doctest/doctest.h>

namespace {
struct Steps {
    Sequence sequence{{"a", "b", "c"}};
    Lifetime lifetime;
    std::vector<std::string> heard;

    void hear(EventDispatcher& dispatcher, const Sequence::Names& names)
    {
        for (const auto name : names)
            dispatcher.on(EventType<>{name}, lifetime, [this, name] { heard.emplace_back(name); });
    }
};
}

TEST_CASE_FIXTURE(Steps, "shelf: a sequence waits at the steps that somebody hears, on whichever dispatcher")
{
    EventDispatcher other;
    SUBCASE("its own") { }
    SUBCASE("another")
    {
        sequence.dispatcher = &other;
    }
    hear(*sequence.dispatcher, {"sequenceStart", "b", "sequenceComplete"});

    CHECK(sequence.start());
    CHECK(sequence.start()); // it runs already
    CHECK(heard == std::vector<std::string>{"sequenceStart", "b"});
    CHECK(sequence.complete("a").error() == "'a' is not the current event 'b'");
    CHECK(sequence.add("d").error() == "Cannot add events while Sequence is running");
    CHECK(sequence.complete("b", "the test"));
    CHECK(heard.back() == "sequenceComplete");
    CHECK(!sequence.isRunning());
    CHECK(sequence.last() == "c");
    CHECK(sequence.current() == "");
    CHECK(!sequence.complete(""));
}

TEST_CASE_FIXTURE(Steps, "shelf: a sequence whose steps are done at once, that leaps and starts over")
{
    onAll(sequence, sequence.all(), lifetime, [this] { heard.emplace_back(sequence.current()); });
    sequence.on(EventType<>{"a"}, lifetime, [this] { CHECK(sequence.complete("a")); });
    CHECK(sequence.start());
    CHECK(sequence.gotoEvent("c"));
    CHECK(sequence.gotoEvent("no step"));
    CHECK(heard == std::vector<std::string>{"a", "a", "b", "c", "a", "b"}); // the first one at START
    sequence.reset();
    CHECK(sequence.gotoIndex(1).error() == "Sequence is not currently running");
}

TEST_CASE_FIXTURE(Steps, "shelf: a sequence may insist on listeners, and keeps its own names to itself")
{
    CHECK(sequence.add("sequenceProgress").error() == "'sequenceProgress' is an invalid Event name");
    CHECK(sequence.add("d"));
    CHECK(sequence.add("b", 0));
    CHECK(sequence.text() == "[Sequence: b, a, b, c, d]");
    CHECK(sequence.indexOf("b") == 0);
    CHECK(sequence.lastIndexOf("b") == 2);
    CHECK(sequence.lastIndexOf("x") == -1);
    sequence.autoSkipEnabled = false;
    CHECK(sequence.start().error() == "No handler setup for current Sequence item 'b'");
}
