#include "messages/casino/events.h"
#include "messages/casino/requests.h"
#include "messages/engine/keys.h"
#include "messages/engine/logged_record.h"
#include "messages/engine/login.h"
#include "messages/poker/messages.h"
#include "messages/slots/messages.h"
#include <doctest/doctest.h>

TEST_CASE("messages: the log names keys by their layer")
{
    VPDrawRequest draw{.gameInstanceId = "h1", .hold = std::vector{0, 4}, .casinoContext = VPDrawData{2}};
    CHECK(LoggedRecord(encodeRequest(draw, 7)).text()
        == "{MessageType=-11 RequestId=7 Payload={GameInstanceId=\"h1\" Hold=[0, 4] Payload={VPSkins=2}}}");
    CHECK(LoggedRecord(encodeRequest(HarvestLobbyCreditsRequest{3, 1}, 8)).text()
        == "{MessageType=0 RequestId=8 Payload={GameId=3 GameType=1}}");
    CHECK(LoggedRecord(encodeEvent(LobbyUpdateEvent{.credits = 100, .harvest = Harvest{500, 300}})).text()
        == "{MessageType=4 Payload={Credits=100 Games=[] Harvest={0=500 1=300}}}");
    SlotSpinResponse spun{{.isSuccess = true}};
    spun.spinRecords.resize(1);
    spun.spinRecords[0].wins = {{8, 500, 0, CaptureOutcome{1, 20}}};
    const auto text = LoggedRecord(encodeReply(spun, -2, 9)).text();
    CHECK(text.find("Wins=[{OutcomeType=8 CreditsValue=500 SpinsValue=0 WinningType=1 NewMeterValue=20}]") != text.npos);

    const struct {
        const char* key;
        Layer layer;
        const char* name;
    } names[] = {{"A", Layer::Engine, "MessageType"}, {"A", Layer::Casino, "Credits"}, {"cl.1", Layer::Engine, "FrameRate"},
        {"CM", Layer::Engine, "Joinable"}, {"CN", Layer::Engine, ""}, {"53", Layer::Casino, "MinimumBet"},
        {"54", Layer::Casino, ""}, {"67", Layer::Casino, "ReservedLevel"}, {"Y", Layer::Outcome, "Reels"},
        {"cp.f", Layer::Casino, "ConfigVPAutoHoldBehavior"}};
    for (const auto& row : names)
        CHECK(keyName(row.key, row.layer) == row.name);
}

TEST_CASE("messages: no log holds what lets somebody in")
{
    AuthenticationSuccessfulEvent accepted;
    accepted.session = "SECRET-session";
    accepted.player.emplace();
    accepted.player->friends = {{.externalId = "SECRET-device", .displayName = "SECRET-name"}};
    Notification reward;
    reward.session = "SECRET-session";
    accepted.notifications = {reward};
    RefreshTokenResponse token;
    token.isSuccess = true;
    token.applicationToken = "SECRET-token";
    VPListGamesResponse list;
    list.isSuccess = true;
    list.gameList = {{"h1", 1, "SECRET-session"}};
    Record strange;
    strange.set("new", "SECRET-anything");
    Record person, login; // in the engine's records, S is an error's text and q a hand's id, which the log shows
    person.set("S", "SECRET-address");
    person.set("q", "SECRET-user");
    person.set("37", Long{4711});
    login.set("e", person);

    const Record records[]
        = {encode(LoginRecord{{.session = "SECRET-session", .applicationToken = "SECRET-token"}}), encodeEvent(accepted),
            encodeReply(token, 18, 1), encodeReply(list, -13, 1), encodeEvent(VpGameResumedEvent{"h1", "SECRET-session"}),
            strange, encode(EventEnvelope{AuthenticationSuccessfulEvent::MESSAGE_TYPE.id, login})};
    for (const auto& record : records) {
        const auto text = LoggedRecord(record).text();
        CHECK(text.find("***") != std::string::npos);
        CHECK(text.find("SECRET") == std::string::npos);
        CHECK(text.find("4711") == std::string::npos);
    }
}
