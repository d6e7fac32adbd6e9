#include "model/desk.h"
#include "testing/all_messages.h"

// Stands outside of the templates below, which are compiled anew for each message.
static void same(std::string_view message, const std::optional<Record>& heard, const Record& said)
{
    CAPTURE(message);
    CHECK(heard == said);
}

TEST_CASE_FIXTURE(Desk, "model: every message comes out of the link as it went in")
{
    model.friends = {{{.userId = 1}}};
    model.notifications.add({.id = "1"});
    const auto exchange = [&]<class Request>(std::type_identity<Request>) {
        const auto question = filled<Request>();
        const auto answer = filled<typename Request::Reply>();
        std::optional<Record> heard;
        link.transactionHandler.send(question, owner, [&](const typename Request::Reply& received) {
            if (received.isSuccess)
                heard = encode(received);
        });
        same(Request::MESSAGE_TYPE.name, request().payload, encode(question));
        reply(answer);
        same(Request::MESSAGE_TYPE.name, heard, encode(answer));
    };
    forEach(PokerRequests{}, exchange);
    forEach(OtherGamesRequests{}, exchange);
    forEach(AllEvents{}, [&]<class Event>(std::type_identity<Event>) {
        std::optional<Record> heard;
        link.transactionHandler.on(RECEIVED<Event>, owner, [&](const Event& event) { heard = encode(event); });
        const auto event = filled<Event>();
        say(event);
        same(Event::MESSAGE_TYPE.name, heard, encode(event));
    });
}
