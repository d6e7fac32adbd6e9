#include "poker/forced_cards.h"
#include <doctest/doctest.h>

TEST_CASE("poker: developers choose the next cards by commands, which go with the table")
{
    Console console;
    const auto answer = [&](const std::string& line) {
        console.enter("cls");
        console.enter(line);
        return console.messages();
    };
    {
        ForcedCards forced(console, {65, 0});
        CHECK(answer("gaffe 0,1,x,3,4") == "Gaffing card IDs: 0, 1, 0, 3, 4\n");
        CHECK(answer("dealerWild") == "Gaffing card IDs: 65, 12, 38, 51, 25\n");
        CHECK(answer("gaffe 0,1,2").starts_with("Wrong number of values"));
        CHECK(answer("dealerAce") == "Command not found\n"); // there are too few wild cards
        CHECK(forced.useOnce() == std::vector{65, 12, 38, 51, 25});
        CHECK_FALSE(forced.useOnce());
    }
    CHECK(answer("royalFlush") == "Command not found\n");
}
