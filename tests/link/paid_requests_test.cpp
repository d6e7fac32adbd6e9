#include "link/client_world.h"
#include "testing/all_messages.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

TEST_CASE("link: a spin whose reply is lost is not paid twice, and one that has waited is sent")
{
    using Fault = LossyNetwork::Fault;
    World world;
    TestClient client(world, "device-of-ben");
    REQUIRE(client.connect());
    std::string answers; // the practice server has no slot machines, and refuses each spin that reaches it
    const auto spin = [&](const std::string& name) {
        client.link.transactionHandler.send(SlotSpinRequest{.gameId = 1}, client.owner, [&, name](const SlotSpinResponse& reply) {
            answers += name + (reply.errodCode == Response::NO_CODE ? " lost, " : " refused, ");
        });
    };
    ExpectedLog lost("errorString=ConnectionLost"), refused("SlotSpin failed! error=MessageTypeNotRegistered");
    for (const auto fault : {Fault::BeforeRequest, Fault::AfterRequest, Fault::HalfReply, Fault::Silence}) {
        answers.clear();
        client.network.next = fault;
        spin("sent");
        CHECK(client.until([&] { return !client.monitor.isConnected(); }));
        spin("waiting");
        CHECK(client.until([&] { return client.monitor.isConnected(); }));
        CHECK(client.ask(PlayerCardRequest{client.link.model.player.userId}).isSuccess);
        CHECK(answers == "sent lost, waiting refused, ");
    }
}

TEST_CASE("link: who asks for what the server does not know hears so")
{
    World world;
    TestClient client(world, "device-of-ben");
    REQUIRE(client.connect());
    ExpectedLog expected("error=MessageTypeNotRegistered");
    forEach(OtherGamesRequests{}, [&]<class Request>(std::type_identity<Request>) {
        CAPTURE(Request::MESSAGE_TYPE.name);
        const auto reply = client.ask(filled<Request>());
        CHECK(!reply.isSuccess);
        CHECK(reply.errodCode == ServerError::MessageTypeNotRegistered);
    });
}
