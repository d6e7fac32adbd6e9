#include "messages/casino/bonus.h"
#include "messages/slots/messages.h"
#include "messages/tournaments/messages.h"
#include "model/desk.h"

TEST_CASE_FIXTURE(Desk, "model: a spin sets the balance, and each turn of the reels may bring a level")
{
    SlotSpinResponse spun;
    spun.credits = 1500;
    spun.spinRecords.resize(3);
    spun.spinRecords[0].casinoContext.emplace().playerLevel = 4;
    spun.spinRecords[2].casinoContext.emplace().playerLevel = 5;
    ask(SlotSpinRequest{.gameId = 1, .bet = SlotBet{1, 25, 100}}, spun);
    CHECK(player.credits() == 1500);
    CHECK(player.playerLevel() == 5);
    ask(TournamentSpinRequest{9, 1}, {{}, {.credits = 7}}); // its credits are none of the player's
    CHECK(player.credits() == 1500);

    clock.time += 5000;
    SlotInitResponse machine;
    machine.casinoContext = GameInitContext{70, 6, {{7, true, 12}}};
    ask(SlotInitRequest{2}, machine);
    CHECK(model.catalogue.byId(2)->playerContext->gameLevel == 6);
    CHECK(model.catalogue.byId(2)->playerContext->lastPlayed == clock.sinceEpoch());
    CHECK(model.friends.at(0).gameLevels.at(2) == 12);
}

TEST_CASE_FIXTURE(Desk, "model: the board of a tournament is put together from all that is heard of it")
{
    const auto board = [&] {
        std::string result;
        for (const auto& entry : model.tournamentPlayers[9].all())
            result += std::to_string(entry.playerId) + ":" + std::to_string(entry.score) + "/" + std::to_string(entry.rank) + "@"
                + std::to_string(entry.lastUpdated) + (entry.player ? entry.player->displayName : "") + " ";
        return result;
    };
    const TournamentExtraData known{{{.userId = 7, .displayName = "Zoë"}, {.userId = 99, .displayName = "nobody"}}};
    clock.time = 10;
    JoinTournamentResponse joined;
    joined.tournamentInstanceId = 9;
    joined.tournamentSnapshot.scores = {{7, 500}, {8, 600, 0}};
    joined.casinoContext = known;
    ask(JoinTournamentRequest{.tournamentId = "t1"}, joined);
    CHECK(board() == "7:500/-1@10Zoë 8:600/0@10 ");
    CHECK(player.credits() == 1000); // the entry was free

    clock.time = 20;
    say(ActiveTournamentStatusEvent{
        .tournamentInstanceId = 9, .scores = {{7, 450, 1}, {8, 600}, {5, 700}}, .casinoContext = known});
    CHECK(board() == "7:450/1@20Zoë 8:600/0@10 5:700/-1@20 ");
    auto& players = model.tournamentPlayers[9];
    players.sort();
    CHECK(players.placeOf(7) == 2);
    CHECK(players.placeOf(99) == 0);

    ExpectedLog expected("for tournamentInstanceId 9 but the child payload is null");
    GetTournamentSnapshotResponse snapshot;
    snapshot.tournamentSnapshot.scores = {{7, 800}};
    ask(GetTournamentSnapshotRequest{9}, snapshot);
    CHECK(players.entryById(7)->score == 800);

    joined.credits = 0;
    joined.casinoContext = TournamentExtraData{};
    ask(JoinTournamentRequest{.tournamentInstanceId = 9}, joined);
    CHECK(player.credits() == 0);
    ask(ClaimTournamentWinningsRequest{"n1"}, {{}, 300, {}});
    CHECK(player.credits() == 300);
}

TEST_CASE_FIXTURE(Desk, "model: tournaments are those of the last list")
{
    say(TournamentJoinableEvent{"t1", true}); // not known yet
    ask(GetTournamentsRequest{}, {{}, {{.tournamentId = "t1"}, {.tournamentId = "t2"}}});
    say(TournamentJoinableEvent{"t2", true});
    CHECK(!model.tournamentById("t1")->joinable);
    CHECK(model.tournamentById("t2")->joinable);
    ask(GetTournamentsRequest{}, {{}, {{.tournamentId = "t3"}}});
    CHECK(!model.tournamentById("t1"));
}

TEST_CASE_FIXTURE(Desk, "model: bonuses of the lobby")
{
    player.lobbySpins = 5;
    ask(SpinLobbySlotRequest{}, {});
    CHECK(player.lobbySpins == 4); // and none came with the reply
    player.lobbySpins = 95;
    ask(SpinLobbySlotRequest{}, {{}, 500, 1500, 3});
    CHECK(player.lobbySpins == 97);
    ask(PlayPickBonusRequest{"n1", 4}, {.credits = 1800, .lobbySpins = 5});
    CHECK(player.lobbySpins == 99); // never more
    CHECK(player.credits() == 1800);

    auto& game = *model.catalogue.byId(3)->playerContext;
    ask(SlotGameUnlockRequest{"n2", 3}, {});
    ask(SlotGameUnlockRequest{"n2", 99}, {});
    CHECK(game.gameState == GameState::Unlocked);
    CHECK(game.gameLevel == 1);
    ask(PickVpSkinUnlockRequest{5, "n3"}, {});
    CHECK(player.vpSkins() == std::vector{5});
}
