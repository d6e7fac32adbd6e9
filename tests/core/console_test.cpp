#include "core/consoles.h"
#include <doctest/doctest.h>

TEST_CASE("core: the console runs commands with values of their kinds")
{
    Console console;
    Lifetime owner;
    console.add("credits", "Asks for credits [credits, optional friend]", owner,
        [](double credits, std::optional<std::int64_t> friendId) {
            return std::to_string(int(credits)) + "/" + std::to_string(friendId.value_or(-1));
        });
    console.add("say", "Says it", owner, [](const std::string& a, const std::string& b) { return "<" + a + "><" + b + ">"; });
    const struct {
        const char *line, *answer;
    } cases[]{
        {"credits 5000", "5000/-1\n"},
        {"credits 5000.5, 12", "5000/12\n"},
        {"credits x,y", "0/0\n"},
        {"credits nan", "0/-1\n"},
        {"credits -inf", "0/-1\n"},
        {"credits", "Wrong number of values: 0. credits: Asks for credits [credits, optional friend]\n"},
        {"say a,b,c", "Wrong number of values: 3. say: Says it\n"},
        {"say a b,", "<a b><>\n"},
        {" say a,b", "Command not found\n"},
        {"autoScroll off", "Turning auto scroll off for System\n"},
        {"autoScroll maybe", "Invalid parameter. [on:off]\n"},
        {"help say", "say: Says it\n"},
        {"help x",
            "autoScroll: Auto Scroll [on:off]\nc: Copy Messages to the Clipboard\ncls: Clear View\n"
            "credits: Asks for credits [credits, optional friend]\nsay: Says it\n"},
    };
    for (const auto& [line, answer] : cases) {
        console.enter("cls ");
        console.enter(line);
        CHECK(console.messages() == answer);
    }
    owner.end();
    console.enter("cls");
    console.enter("say a,b");
    CHECK(console.messages() == "Command not found\n");
    console.enter("help say");
    CHECK(console.messages().find("Says it") == std::string::npos);
}

TEST_CASE("core: the console remembers the last 50 lines")
{
    Console console;
    console.enter("A");
    console.enter("B");
    CHECK(console.olderLine() == "B");
    CHECK(console.olderLine() == "A");
    CHECK(!console.olderLine());
    CHECK(console.newerLine() == "A");
    CHECK(console.newerLine() == "B");
    CHECK(console.newerLine().empty());
    for (int i = 0; i < 60; ++i)
        console.enter(std::to_string(i));
    int count = 0;
    while (console.olderLine())
        ++count;
    CHECK(count == 50);
}

TEST_CASE("core: a developer goes through the consoles that are open to him, a player through none")
{
    Consoles consoles;
    Lifetime owner;
    consoles.edit("traffic", ConsoleLevel::Debug, true);
    consoles.edit("Updates", ConsoleLevel::Release, false);
    consoles.get("System").addMessage("hello");
    int changes = 0;
    consoles.on(Consoles::CHANGE, owner, [&] { ++changes; });
    CHECK(!consoles.current());
    CHECK(!consoles.activate("System"));

    consoles.setLevel(ConsoleLevel::System);
    std::string names;
    const auto show = [&](auto move) {
        (consoles.*move)();
        names += consoles.current()->name() + " ";
    };
    for (int i = 0; i < 3; ++i)
        show(&Consoles::showNext);
    show(&Consoles::showPrevious);
    CHECK(names == "traffic Updates System Updates ");
    consoles.current()->enter("cls");
    CHECK(consoles.current()->messages() == "Command not found\n");
    changes = 0;
    consoles.get("traffic").addMessage("unseen");
    CHECK(changes == 0);

    consoles.activate("System");
    consoles.setLevel(ConsoleLevel::Debug);
    CHECK(consoles.current()->name() == "traffic");
    consoles.setLevel(ConsoleLevel::None);
    CHECK(!consoles.current());
}
