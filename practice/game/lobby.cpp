#include "practice/game/lobby.h"
#include "messages/casino/events.h"
#include "practice/game/refusal.h"
#include "practice/game/themes.h"
#include "practice/rules/levels.h"

namespace practice {
namespace {
constexpr int SLOTS_GAMES[]{101, 102}; // for the second tab of the player card; nobody can play them here
constexpr int SLOTS_SPINS = 10; // free spins that wait for the player, as the news say

// Rounds up, since a client that has waited so long must find the new round.
constexpr Long seconds(Long milliseconds)
{
    return (milliseconds + 999) / 1000;
}
}

Long LobbyService::roundStart(const PlayerRow& player) const
{
    const Long now = m_casino.now() + player.clockAhead;
    return now - now % (m_casino.settings.lobbySeconds * 1000);
}

Long LobbyService::untilNextRound(const PlayerRow& player) const
{
    return roundStart(player) + m_casino.settings.lobbySeconds * 1000 - m_casino.now() - player.clockAhead;
}

Long LobbyService::waitingCredits(const PlayerRow& player, Standing& standing)
{
    const Long round = roundStart(player);
    if (standing.collectedAt == round)
        return 0;
    if (standing.pricedAt != round) {
        standing.pricedAt = round;
        standing.lobbyCredits = lobbyCredits(GAME_LEVELS.levelAt(standing.experience));
        m_casino.data.save(standing);
    }
    return standing.lobbyCredits;
}

void LobbyService::awaitRound(Session& session)
{
    awaitRound(session, roundStart(m_casino.player(session.user)), clockLead());
}

// The client knows the round that began at `knownRound`, and was told when the clock was ahead of the loop's by `knownLead`.
void LobbyService::awaitRound(Session& session, Long knownRound, Long knownLead)
{
    constexpr Long LongestWait = 30'000; // ms
    const auto look = [this, &session, knownRound, knownLead] {
        awaitRound(session, knownRound, knownLead); // first, since the lines below fail on a full disk
        // Somebody may have set the clock, and timers stand still while the machine sleeps. Then the client learns when the round
        // ends now.
        if (roundStart(m_casino.player(session.user)) == knownRound && std::abs(clockLead() - knownLead) < 1000)
            return;
        Sessions::Transaction transaction(m_casino.sessions);
        tellRound(session);
        transaction.commit();
        awaitRound(session);
    };
    session.lobbyTimer.once(std::min(untilNextRound(m_casino.player(session.user)), LongestWait), look);
}

void LobbyService::tellRound(Session& session)
{
    const auto player = m_casino.player(session.user);
    LobbyUpdateEvent event;
    event.credits = player.balance;
    event.lobbySpins = SLOTS_SPINS;
    event.secondsToCoins = seconds(untilNextRound(player));
    event.secondsToSpins = 0;
    for (auto& standing : m_casino.standings(session.user)) {
        PlayerCardGame game;
        game.gameId = standing.game;
        game.credits = waitingCredits(player, standing);
        event.gamesUpdated.push_back(game);
    }
    m_casino.sessions.tell(session, event);
}

void LobbyService::clockMoved(Session& session, Long roundBefore)
{
    if (roundStart(m_casino.player(session.user)) > roundBefore)
        tellRound(session);
    awaitRound(session);
}

HarvestLobbyCreditsResponse LobbyService::collect(Session& session, const HarvestLobbyCreditsRequest& request)
{
    auto player = m_casino.player(session.user);
    const bool isForPoker = request.gameType != static_cast<int>(GameType::Slots), isForAll = request.gameId == -1;
    Long collected = 0;
    for (auto& standing : m_casino.standings(session.user)) {
        const bool isAsked = isForPoker && (isForAll || request.gameId == standing.game);
        const Long credits = isAsked ? waitingCredits(player, standing) : 0;
        if (credits == 0)
            continue;
        collected += credits;
        standing.collectedAt = roundStart(player);
        m_casino.data.save(standing);
    }

    if (collected == 0)
        throw Refusal{CGPError::NoCoinsAvailableToHarvest};
    player.earn(collected);
    m_casino.data.save(player);
    for (auto* other : m_casino.sessions.of(session.user))
        if (other != &session)
            tellRound(*other); // tells of the new balance, and that these credits have gone
    HarvestLobbyCreditsResponse reply;
    reply.credits = player.balance;
    reply.secondsToCoins = seconds(untilNextRound(player));
    return reply;
}

UpdateConfigurationResponse LobbyService::settings(Session& session, const UpdateConfigurationRequest& request)
{
    auto player = m_casino.player(session.user);
    const auto take = [](const auto& value, std::initializer_list<int> allowed, auto& setting) {
        if (!value)
            return;
        const int number = static_cast<int>(*value);
        if (std::find(allowed.begin(), allowed.end(), number) == allowed.end())
            throw Refusal{CGPError::ErrorUpdatingConfiguration};
        setting = number;
    };
    take(request.speed, {0, 1, 2}, player.speed);
    take(request.paytableType, {0, 1, 2}, player.paytable);
    take(request.autoHoldBehavior, {0, 1, 2, 3}, player.autoHold); // clients that find a 1 ask their player what he wants
    player.doubleUp = request.doubleUpEnabled.value_or(player.doubleUp);
    player.turnAfterLoss = request.cardFlipAfterLose.value_or(player.turnAfterLoss);
    m_casino.data.save(player);
    return {};
}

PlayerCardResponse LobbyService::card(Session&, const PlayerCardRequest& request)
{
    PlayerCardResponse reply;
    reply.playerLevel = PLAYER_LEVELS.levelAt(m_casino.player(request.accountId).experience);
    for (const auto& standing : m_casino.standings(request.accountId)) {
        if (standing.hands == 0)
            continue;
        PlayerCardGame game;
        game.gameId = standing.game;
        game.gameLevel = GAME_LEVELS.levelAt(standing.experience);
        game.credits = standing.won; // what was won; in a LobbyUpdateEvent this field holds what waits
        game.biggestWin = standing.biggestWin;
        game.games = standing.hands;
        game.doubleUpWins = standing.doubleUpWins;
        reply.games.push_back(game);
    }
    return reply;
}

RefreshTokenResponse LobbyService::token(Session& session, const RefreshTokenRequest&)
{
    RefreshTokenResponse reply;
    reply.applicationToken = m_casino.accounts.makeToken(session.user);
    reply.timeToLive = Accounts::TOKEN_LIFE;
    return reply;
}

AuthenticationSuccessfulEvent LobbyService::welcome(Session& session)
{
    const auto player = m_casino.player(session.user);
    const auto account = *m_casino.accounts.byUser(session.user);
    AuthenticationSuccessfulEvent event;
    event.credits = player.balance;
    event.serverTime = m_casino.now();
    event.sessions = static_cast<int>(m_casino.sessions.of(session.user).size());
    event.permissions = {0, 2}; // CanPlay and CanInit of the client
    if (m_casino.accounts.isDeveloper(account))
        event.permissions = {0, 1, 2}; // CanGaffe, too
    event.session = session.id;
    event.gameList = games(player);
    event.notifications = m_notices.notClosed(session);
    event.player = playerData(player, account);
    session.knownBets = event.player->vpBetMultipliers.size();
    awaitRound(session);
    return event;
}

std::vector<GameRecord> LobbyService::games(const PlayerRow& player)
{
    std::vector<GameRecord> games;
    const auto add = [&](Standing standing, GameType type) {
        GamePlayerData data;
        data.gameState = GameState::Unlocked;
        data.gameLevel = GAME_LEVELS.levelAt(standing.experience);
        data.gameExperience = standing.experience;
        data.gameLevelThresholds = GAME_LEVELS.bounds(data.gameLevel);
        data.isNew = type == GameType::VideoPoker && standing.isNew;
        data.credits = type == GameType::VideoPoker ? waitingCredits(player, standing) : 0;
        games.push_back({standing.game, true, type, GameCasinoData{}, data});
    };
    for (const auto& standing : m_casino.standings(player.user))
        add(standing, GameType::VideoPoker);
    for (const int game : SLOTS_GAMES)
        add({.user = player.user, .game = game}, GameType::Slots);
    return games;
}

PlayerLoginData LobbyService::playerData(const PlayerRow& player, const Account& account)
{
    PlayerLoginData data;
    data.playerExperience = player.experience;
    data.playerLevel = PLAYER_LEVELS.levelAt(player.experience);
    data.secondsToCoins = seconds(untilNextRound(player));
    data.secondsToSpins = 0;
    data.lobbySpins = SLOTS_SPINS;
    data.firstName = account.firstName;
    data.lastName = account.lastName;
    data.playerLevelThresholds = PLAYER_LEVELS.bounds(data.playerLevel);
    data.vpBetMultipliers = betsAt(data.playerLevel);
    data.vpSkins.assign(player.themes.begin(), player.themes.end());
    data.vpSkinsList = serverThemes();
    data.speed = static_cast<VPPlaySpeed>(player.speed);
    data.paytableType = player.paytable;
    data.skin = player.theme;
    data.doubleUpEnabled = player.doubleUp;
    data.cardFlipAfterLose = player.turnAfterLoss;
    data.autoHoldBehavior = static_cast<VPAutoHoldBehavior>(player.autoHold);
    data.friends = m_friends.of(player.user);
    return data;
}
}
