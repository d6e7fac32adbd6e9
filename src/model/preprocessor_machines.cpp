#include "messages/bingo/messages.h"
#include "messages/casino/bonus.h"
#include "messages/slots/messages.h"
#include "messages/tournaments/messages.h"
#include "model/preprocessor.h"

// What each message of slot machines, tournaments, bingo and bonuses changes. A new theme for the poker table is a bonus, too.

void Preprocessor::addSlotTypes(MessageTypes& types)
{
    types.addForSuccess<SlotInitRequest>([this](const SlotInitRequest& request, const SlotInitResponse& reply) {
        if (!reply.casinoContext)
            return;
        apply(request.gameId, *reply.casinoContext);
        if (auto* game = playerDataOf(request.gameId))
            game->lastPlayed = m_clock.sinceEpoch();
    });
    types.addForSuccess<SlotSpinRequest>([this](const SlotSpinRequest&, const SlotSpinResponse& reply) {
        m_model.player.setCredits(reply.credits);
        for (const auto& spin : reply.spinRecords)
            if (spin.casinoContext)
                apply(*spin.casinoContext);
    });
    types.add<SpinHistoryRequest>();
}

void Preprocessor::addTournamentTypes(MessageTypes& types)
{
    types.addForSuccess<GetTournamentsRequest>(
        [this](const GetTournamentsRequest&, const GetTournamentsResponse& reply) { m_model.tournaments = reply.tournaments; });
    types.addForSuccess<JoinTournamentRequest>([this](const JoinTournamentRequest&, const JoinTournamentResponse& reply) {
        if (reply.credits >= 0)
            m_model.player.setCredits(reply.credits);
        updateBoard(reply.tournamentInstanceId, reply.tournamentSnapshot.scores, reply.casinoContext);
    });
    types.addForSuccess<GetTournamentSnapshotRequest>(
        [this](const GetTournamentSnapshotRequest& request, const GetTournamentSnapshotResponse& reply) {
            updateBoard(request.tournamentInstanceId, reply.tournamentSnapshot.scores, reply.casinoContext);
        });
    types.addForSuccess<ClaimTournamentWinningsRequest>(
        [this](const ClaimTournamentWinningsRequest&, const ClaimTournamentWinningsResponse& reply) {
            m_model.player.setCredits(reply.credits);
            if (reply.casinoContext)
                apply(*reply.casinoContext);
        });
    types.add<LeaveTournamentRequest>();
    types.add<TournamentSlotInitRequest>();
    types.add<TournamentSpinRequest>();
    types.add<AcknowledgeTournamentSpinRequest>();
    types.add<PlayerTournamentStatusRequest>();
    types.add<GetPlayerTournamentsRequest>();

    types.addEvent<ActiveTournamentStatusEvent>([this](const ActiveTournamentStatusEvent& event) {
        updateBoard(event.tournamentInstanceId, event.scores, event.casinoContext);
    });
    types.addEvent<TournamentJoinableEvent>([this](const TournamentJoinableEvent& event) {
        if (auto* tournament = m_model.tournamentById(event.tournamentId))
            tournament->joinable = event.joinable;
    });
    types.addEvent<PassiveTournamentStatusEvent>();
    types.addEvent<InProgressTournamentEvent>();
}

void Preprocessor::updateBoard(
    std::int64_t instanceId, const std::vector<TournamentScoreEntry>& scores, const std::optional<TournamentExtraData>& extra)
{
    auto& players = m_model.tournamentPlayers[instanceId];
    for (const auto& entry : scores)
        players.update(entry, m_clock.now());
    if (!extra) {
        m_log.warn("Trying to update TournamentPlayers for tournamentInstanceId {id} but the child payload is null",
            {{"id", instanceId}});
        return;
    }
    for (const auto& player : extra->players)
        if (auto* entry = players.entryById(player.userId))
            entry->player = player;
}

void Preprocessor::addBingoTypes(MessageTypes& types)
{
    types.add<BingoJoinRoomRequest>();
    types.add<BingoLeaveRoomRequest>();
    types.add<BingoBuyCardsRequest>();
    types.add<BingoDaubRequest>();
    types.add<BingoBingoRequest>();
    types.add<BingoUsePowerupRequest>();
    types.addEvent<BingoPlayerJoinedEvent>();
    types.addEvent<BingoPlayerLeftEvent>();
    types.addEvent<BingoCardBuyInEvent>();
    types.addEvent<BingoRoundStartEvent>();
    types.addEvent<BingoRoundOverEvent>();
    types.addEvent<BingoCallEvent>();
    types.addEvent<BingoBingoEvent>();
}

void Preprocessor::addBonusTypes(MessageTypes& types)
{
    types.addForSuccess<SpinLobbySlotRequest>([this](const SpinLobbySlotRequest&, const SpinLobbySlotResponse& reply) {
        auto& spins = m_model.player.lobbySpins;
        spins = static_cast<int>(std::int64_t{spins} - 1); // no overflow, whatever the server has sent
        addBonus(reply.lobbySpins, reply.credits);
    });
    types.addForSuccess<PlayPickBonusRequest>(
        [this](const PlayPickBonusRequest&, const PlayPickBonusResponse& reply) { addBonus(reply.lobbySpins, reply.credits); });
    types.addForSuccess<SlotGameUnlockRequest>([this](const SlotGameUnlockRequest& request, const SlotGameUnlockResponse&) {
        auto* game = playerDataOf(request.gameId);
        if (!game)
            return m_log.debug("Trying to unlock a game that is null!");
        game->gameState = GameState::Unlocked;
        game->gameLevel = 1;
        game->gameExperience = 0;
    });
    types.addForSuccess<PickVpSkinUnlockRequest>([this](const PickVpSkinUnlockRequest& request, const PickVpSkinUnlockResponse&) {
        m_model.player.addVpSkin(request.vpSkins);
    });
    types.add<InitLobbySlotRequest>();
    types.add<LoadPickBonusRequest>();
    types.add<BonusCompleteRequest>();
    types.add<PreviewGameRequest>();
}

void Preprocessor::addBonus(int lobbySpins, std::int64_t credits)
{
    if (lobbySpins != -1)
        addLobbySpins(lobbySpins);
    if (credits != -1)
        m_model.player.setCredits(credits);
}
