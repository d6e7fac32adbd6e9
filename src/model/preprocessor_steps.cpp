#include "core/numbers.h"
#include "model/preprocessor.h"

// What each message of the casino and the poker table changes.

void Preprocessor::addPokerTypes(MessageTypes& types)
{
    types.addForSuccess<VPInitRequest>([this](const VPInitRequest& request, const VPInitResponse& reply) {
        if (reply.casinoContext)
            apply(request.gameId, *reply.casinoContext);
    });
    types.add<VPListGamesRequest>(
        [this](const VPListGamesRequest& request, const VPListGamesResponse& reply) {
            if (request.complete != false) // not only the unfinished hands were asked for
                return;
            if (reply.isSuccess) {
                for (const auto& instance : reply.gameList)
                    addIncomplete(instance);
                m_model.catalogue.setHandsListed(!m_isDealing);
            }
            m_model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
        },
        [this](const VPListGamesRequest& request) {
            if (request.complete == false) // now, since a hand that is dealt before the answer comes need not be listed in it
                m_model.catalogue.purgeIncomplete();
        });
    types.add<VPGameStateRequest>();
    types.addForSuccess<VPResumeGameRequest>([this](const VPResumeGameRequest& request, const VPResumeGameResponse& reply) {
        allowBets({reply.bet}); // This bet may need a level that the player has reached on another device.
        auto* game = m_model.catalogue.byId(reply.gameId);
        if (auto* instance = game ? game->incompleteById(request.gameInstanceId) : nullptr)
            instance->session = m_model.player.session;
    });
    types.add<VPDealRequest>(
        [this](const VPDealRequest& request, const VPDealResponse& reply) {
            m_isDealing = false;
            if (reply.isSuccess) {
                // The server chooses the bets, and -bet overflows for the smallest number.
                addCredits(cappedProduct(-1, request.bet));
                addIncomplete({reply.gameInstanceId, request.gameId, m_model.player.session});
            }
            if (reply.isSuccess || reply.errodCode == ServerError::InsufficientCredits)
                m_model.catalogue.setHandsListed(true);
            m_model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
        },
        // Until the answer, and after a failure, the server may have dealt a hand that nobody knows of.
        [this](const VPDealRequest&) {
            m_isDealing = true;
            m_model.catalogue.setHandsListed(false);
        });
    types.addForSuccess<VPDrawRequest>(
        [this](const VPDrawRequest& request, const VPDrawResponse& reply) { endHand(request.gameInstanceId, reply.creditsWon); });
    types.add<VPDoubleUpDealRequest>();
    types.addForSuccess<VPDoubleUpSelectRequest>(
        [this](const VPDoubleUpSelectRequest& request, const VPDoubleUpSelectResponse& reply) {
            endHand(request.gameInstanceId, reply.creditsWon);
        });
    types.addForSuccess<VPCompleteGameRequest>([this](const VPCompleteGameRequest& request, const VPCompleteGameResponse& reply) {
        m_model.player.setCredits(reply.credits);
        endHand(request.gameInstanceId);
        if (reply.casinoContext)
            apply(*reply.casinoContext);
    });

    types.addEvent<VpGameAbandonedEvent>([this](const VpGameAbandonedEvent& event) {
        m_model.catalogue.removeIncomplete(event.gameInstanceId); // it may be known as another session's
        addIncomplete({event.gameInstanceId, event.gameId, {}});
        m_model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
    });
    types.addEvent<VpGameResumedEvent>([this](const VpGameResumedEvent& event) {
        if (event.session != m_model.player.session) // it is played elsewhere now
            endHand(event.gameInstanceId);
    });
}

void Preprocessor::addIncomplete(const GameInstance& instance)
{
    if (auto* game = m_model.catalogue.byId(instance.gameId))
        game->addIncomplete(instance);
}

// A hand stays unfinished while there is a win to collect.
void Preprocessor::endHand(std::string_view instanceId, std::int64_t won)
{
    if (won < 1)
        m_model.catalogue.removeIncomplete(instanceId);
    m_model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
}

void Preprocessor::apply(int gameId, const GameInitContext& context)
{
    if (auto* game = playerDataOf(gameId)) {
        game->gameExperience = context.gameExperience;
        game->gameLevel = m_model.player.gameLevels[gameId] = context.gameLevel;
    }
    for (const auto& playing : context.friends) {
        if (auto* known = m_model.friendById(playing.userId)) {
            known->online = playing.online;
            known->gameLevels[gameId] = playing.gameLevel;
        } else {
            m_log.warn(
                "Trying to update a friend that the API doesn't know about! UserId={userId}", {{"userId", playing.userId}});
        }
    }
}

void Preprocessor::addCasinoRequests(MessageTypes& types)
{
    types.add<HarvestLobbyCreditsRequest>(
        [this](const HarvestLobbyCreditsRequest& request, const HarvestLobbyCreditsResponse& reply) {
            auto& player = m_model.player;
            if (reply.isSuccess) {
                player.setCredits(reply.credits);
                setCountdowns(reply.secondsToCoins, reply.secondsToSpins);
            }
            if (reply.isSuccess || reply.errodCode == CGPError::NoCoinsAvailableToHarvest)
                clearLobbyCredits(request.gameId);
        });
    // What the player has chosen counts as soon as it is sent.
    types.add<UpdateConfigurationRequest>({}, [this](const UpdateConfigurationRequest& request) {
        auto& config = m_model.player.vpConfig;
        config.autoHoldBehavior = request.autoHoldBehavior.value_or(config.autoHoldBehavior);
        config.paytableType = request.paytableType.value_or(config.paytableType);
        config.speed = request.speed.value_or(config.speed);
        config.cardFlipAfterLose = request.cardFlipAfterLose.value_or(config.cardFlipAfterLose);
        config.doubleUpEnabled = request.doubleUpEnabled.value_or(config.doubleUpEnabled);
    });
    types.add<PlayerCardRequest>();
    types.add<RefreshTokenRequest>();
    const auto redeemed = [this](const RedeemRewardRequest& request, const RedeemRewardResponse& reply) {
        if (!reply.isSuccess)
            return;
        auto& player = m_model.player;
        if (reply.credits != -1)
            player.setCredits(reply.credits);
        if (reply.lobbySpins != -1)
            player.lobbySpins = reply.lobbySpins;
        if (reply.vpSkin != -1)
            player.addVpSkin(reply.vpSkin);
        for (const int gameId : reply.unlockGameIds)
            setState(gameId, GameState::Unlocked);
        m_model.notifications.redeem(request.notification, m_themeChoices - (reply.vpSkin != -1));
    };
    types.add<RedeemRewardRequest>(redeemed, [this](const RedeemRewardRequest& request) {
        const auto* gift = m_model.notifications.byId(request.notification);
        m_themeChoices = gift && gift->reward() ? gift->reward()->vpSkinUnlockAnyCount : 0;
    });
    types.add<GaffePlayerLobbySpinsRequest>();
    types.add<GaffeRewardNotificationRequest>();
    types.addForSuccess<GaffePlayerCreditsRequest>(
        [this](const GaffePlayerCreditsRequest& request, const auto&) { m_model.player.setCredits(request.credits); });
    types.addForSuccess<GaffeLevelsRequest>([this](const auto&, const GaffeLevelsResponse& reply) { apply(reply); });
}

void Preprocessor::setCountdowns(std::int64_t secondsToCoins, std::int64_t secondsToSpins)
{
    if (secondsToCoins != -1)
        m_model.player.setSecondsToCoins(secondsToCoins);
    if (secondsToSpins != -1)
        m_model.player.setSecondsToSpins(secondsToSpins);
}

void Preprocessor::clearLobbyCredits(int gameId)
{
    for (const auto& game : m_model.catalogue.games())
        if (game->playerContext && (gameId == -1 || game->id == gameId)) // -1: all games
            game->playerContext->credits = 0;
}

void Preprocessor::addCasinoEvents(MessageTypes& types)
{
    types.addEvent<LobbyUpdateEvent>([this](const LobbyUpdateEvent& event) { lobby(event); });
    types.addEvent<VPGameNotNewEvent>([this](const VPGameNotNewEvent& event) {
        if (auto* game = playerDataOf(event.gameId))
            game->isNew = false;
    });
    types.addEvent<GameLevelUpEvent>([this](const GameLevelUpEvent& event) { levelUp(event); });
    types.addEvent<PlayerLevelUpEvent>([this](const PlayerLevelUpEvent& event) { levelUp(event); });
    types.addEvent<PlayerUpdatedEvent>([this](const PlayerUpdatedEvent& event) {
        if (event.credits != -1)
            m_model.player.setCredits(event.credits);
        if (event.playerExperience != -1)
            m_model.player.setPlayerExperience(event.playerExperience);
        if (auto* game = playerDataOf(event.gameId); game && event.gameExperience != -1) {
            game->gameExperience = event.gameExperience;
            m_model.player.tellOfLevel();
        }
    });
    types.addEvent<VpSkinUnlockedEvent>([this](const VpSkinUnlockedEvent& event) { m_model.player.addVpSkin(event.vpSkins); });
    types.addEvent<GameStateChangedEvent>([this](const GameStateChangedEvent& event) {
        auto* game = playerDataOf(event.gameId);
        if (!game)
            return;
        if (event.gameState)
            setState(event.gameId, *event.gameState);
        if (event.duration != -1)
            game->duration = event.duration;
        if (event.previewLevelTarget != -1)
            game->previewLevelTarget = event.previewLevelTarget;
    });
}

void Preprocessor::setState(int gameId, GameState state)
{
    auto* game = playerDataOf(gameId);
    if (!game)
        return;
    m_log.debug("Changing game state of gameId:{id} from: {original} to: {newState}",
        {{"id", gameId}, {"original", int(game->gameState)}, {"newState", int(state)}});
    game->gameState = state;
}

void Preprocessor::lobby(const LobbyUpdateEvent& event)
{
    m_model.player.lobbySpins = event.lobbySpins; // -1, "not known", if the server left them out
    m_model.player.setCredits(event.credits);
    setCountdowns(event.secondsToCoins, event.secondsToSpins);
    if (event.harvest)
        apply(*event.harvest);
    for (const auto& updated : event.gamesUpdated) {
        if (auto* game = playerDataOf(updated.gameId))
            game->credits = updated.credits;
        else
            m_log.warn(
                "Trying to update credits on a game the API doesn't know about! GameId={gameId}", {{"gameId", updated.gameId}});
    }
}

void Preprocessor::apply(const Harvest& harvest)
{
    auto& held = m_model.player.harvest;
    if (harvest.slots != -1)
        held.slots = harvest.slots;
    if (harvest.videoPoker != -1)
        held.videoPoker = harvest.videoPoker;
}
