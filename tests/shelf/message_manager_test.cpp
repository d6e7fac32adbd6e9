#include "shelf/core/message_manager.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <pugixml.hpp>

TEST_CASE("shelf: the message catalogue reads a table and fills what it has values for")
{
    pugi::xml_document document;
    REQUIRE(document.load_string(R"(<Messages><Message id="one" text="{count} card"/><Other id="x" text="no"/>
        <Message id="many" text="{count} cards|for\t{name}\n\x"/><Message text="nameless"/></Messages>)"));
    MessageManager messages;
    messages.read(document.first_child());
    messages.defaultMessage = "?";
    CHECK(messages.getPlural("one", "many", 1, {{"count", "1"}}) == "1 card");
    CHECK(messages.getPlural("one", "many", 1.5, {{"count", "1.5"}}) == "1.5 cards\nfor\t{name}\n\\x");
    CHECK(messages.get("") == "nameless");
    CHECK(messages.get("x") == "?");
    CHECK(messages.get("x", {}, "{count}") == "{count}");

    const ExpectedLog replaced("Overriding message 'one': '{count} card' --> 'new'"), missing("Message ID 'x' not found.");
    messages.add("one", "new");
    CHECK(messages.getPlural("one", "x", 1) == "new");
}
