#include "messages/poker/messages.h"
#include "running.h"
#include <doctest/doctest.h>
#include <set>

namespace {
// Opens a WebSocket.
void becomeBrowser(Client& client)
{
    client.sendBytes("GET /any HTTP/1.1\r\nHost: test\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                     "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n\r\n");
    std::string answer;
    while (answer.find("\r\n\r\n") == std::string::npos)
        answer += client.receiveBytes(1);
    CHECK(answer.find("s3pPLMBiTxaQ9kYGzzhZRbK+xOo=") != std::string::npos); // proves that the key was read
}
// A message, or a part of one, masked with zeros. 0x82 begins a whole message.
std::string fromBrowser(char start, const std::string& bytes)
{
    const auto size = bytes.size();
    const auto length = size < 126 ? std::string{static_cast<char>(0x80 | size)}
                                   : std::string{'\xFE', static_cast<char>(size >> 8), static_cast<char>(size)};
    return start + length + std::string(4, '\0') + bytes;
}
std::string loginFor(RunningServer& server, const std::string& session)
{
    AuthRequest request;
    request.applicationToken = server.login("guest")["applicationToken"]["encryptedToken"];
    request.session = session;
    return encodeFrame(LoginFrame{encode(LoginRecord{request})});
}
}

TEST_CASE("practice: a broken frame is answered with an error, then the link closes")
{
    RunningServer server;
    const Record request = encodeRequest(VPListGamesRequest{}, 1);
    const auto good = encodeFrame(PluginRequestFrame{std::string(CASINO_PLUGIN), request});
    const std::vector<std::pair<const char*, std::string>> cases{
        {"a frame that only the server sends", encodeFrame(PingAnswerFrame{})},
        {"a request before the login", good},
        {"another plugin", encodeFrame(PluginRequestFrame{"Other", request})},
        {"bytes left over", std::string{0, 0, 0, 2, 5, 0}},
        {"an unknown kind", std::string{0, 0, 0, 1, 9}},
        {"an excessive length", std::string{0, 0, 0x40, 1}},
    };
    for (const auto& [name, bytes] : cases) {
        const std::string fault = name;
        CAPTURE(fault);
        Client client(server);
        client.sendBytes(bytes);
        const auto answer = client.receive();
        REQUIRE(answer);
        CHECK(std::holds_alternative<GeneralErrorFrame>(*answer));
        CHECK(!client.receive());
    }
}

TEST_CASE("practice: a browser speaks the same frames through a WebSocket, and is warned before it is idle for too long")
{
    RunningServer server;
    Client client(server);
    becomeBrowser(client);
    const auto ping = encodeFrame(PingFrame{});
    client.sendBytes(fromBrowser('\x82', ping));
    const auto expect = [&](const Frame& frame) {
        const auto bytes = encodeFrame(frame);
        CHECK(client.receiveBytes(2 + bytes.size()) == std::string{'\x82', static_cast<char>(bytes.size())} + bytes);
    };
    expect(PingAnswerFrame{});
    server.moveClock(5 * 60 * SECOND);
    server.turnSwitch("login", {{"answer", "silent"}});
    const auto request = encodeFrame(LoginFrame{});
    for (const auto& frame : {request, ping}) // whoever plays on is not idle; the ping tells when the request has come
        client.sendBytes(fromBrowser('\x82', frame));
    expect(PingAnswerFrame{});
    server.moveClock(9 * 60 * SECOND);
    expect(IdleWarningFrame{});
    server.moveClock(60 * SECOND);
    CHECK(client.receiveBytes(1) == "\x88"); // closed
}

TEST_CASE("practice: a browser that sends on while the server closes its link harms nobody")
{
    RunningServer server;
    Client client(server);
    becomeBrowser(client);
    const auto bad = fromBrowser('\x82', "bad");
    client.sendBytes(bad + bad + fromBrowser('\x02', "a") + fromBrowser('\x89', ""));
    for (std::string byte; byte != "\x88";) { // with this byte the server says that it closes the link
        byte = client.receiveBytes(1);
        REQUIRE(!byte.empty());
    }
    CHECK(server.newAccount("guest") > 0); // the server is still there
}

TEST_CASE("practice: a login that was held up on its way does not end the link over which its player has come back since")
{
    RunningServer server;
    Client heldUp(server);
    heldUp.ping();
    server.moveClock(SECOND);
    Client player(server, "guest");
    heldUp.sendBytes(loginFor(server, player.session));
    CHECK(std::holds_alternative<GeneralErrorFrame>(heldUp.receive().value_or(PingFrame{})));
    CHECK(player.ask(VPListGamesRequest{false}).isSuccess);
}

TEST_CASE("practice: whoever starts anew after a lost link finds his hand, but none that he plays on another device")
{
    RunningServer server;
    const auto dealtHand = [](Client& client) { return client.ask(VPDealRequest{1, 100, {}}).gameInstanceId; };
    const auto dealtInBrowser = [&](Client& browser) {
        Client first(server, "guest");
        const auto id = dealtHand(first);
        becomeBrowser(browser);
        browser.sendBytes(fromBrowser('\x82', loginFor(server, first.session)));
        CHECK(!first.receive()); // the browser goes on with its session
        return id;
    };
    Client phone(server, "guest"), tablet(server, "guest"), lostPage(server), page(server);
    const std::set<std::string> lost{dealtHand(phone), dealtInBrowser(lostPage)};
    dealtHand(tablet);
    dealtInBrowser(page);
    server.moveClock(SECOND);

    Client after(server);
    {
        Client impatient(server);
        for (auto* const each : {&after, &impatient}) {
            each->sendBytes(loginFor(server, ""));
            each->ping(); // the login has come, and is not answered yet
        }
        impatient.disconnect();
    }
    const auto heardBy = [](Client& browser) { // all that the server has sent until now
        browser.sendBytes(fromBrowser('\x89', "?"));
        std::string heard;
        for (std::string byte; !heard.ends_with("\x8A\x01?"); heard += byte) {
            byte = browser.receiveBytes(1);
            REQUIRE(!byte.empty());
        }
        return heard;
    };
    CHECK(heardBy(page).find(std::string{'\x89', '\0'}) != std::string::npos); // a ping
    page.sendBytes(fromBrowser('\x8A', ""));
    heardBy(page); // its answer has come
    tablet.ping();
    server.moveClock(6 * SECOND);
    REQUIRE(std::holds_alternative<LoginAnswerFrame>(*after.receive()));
    after.receive(); // the player's data
    std::set<std::string> offered;
    for (const auto& hand : after.ask(VPListGamesRequest{false}).gameList)
        if (hand.session.empty())
            offered.insert(hand.gameInstanceId);
    CHECK(offered == lost);
}
