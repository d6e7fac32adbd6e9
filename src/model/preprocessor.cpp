#include "model/preprocessor.h"
#include "core/numbers.h"
#include <algorithm>
#include <set>

namespace {
constexpr std::int64_t MAX_LOBBY_SPINS = 99;

// The server may tell of the same level twice.
void append(std::vector<std::int64_t>& list, const std::vector<std::int64_t>& more)
{
    if (list.size() < more.size() || !std::equal(more.rbegin(), more.rend(), list.rbegin()))
        list.insert(list.end(), more.begin(), more.end());
}
}

void Preprocessor::addTypes(MessageTypes& types)
{
    addPokerTypes(types);
    addCasinoRequests(types);
    addCasinoEvents(types);
    addSlotTypes(types);
    addTournamentTypes(types);
    addBingoTypes(types);
    addBonusTypes(types);

    types.addEvent<AuthenticationSuccessfulEvent>([this](const auto& event) { login(event); });
    types.addEvent<AuthenticationFailedEvent>([this](const auto&) { m_model.player.setState(PlayerState::Disconnected); });
    types.addEvent<GameToggledEvent>([this](const GameToggledEvent& event) {
        if (auto* game = m_model.catalogue.byId(event.gameId))
            game->enabled = event.enabled;
    });
    types.add<NotificationUpdateRequest>();
    types.addEvent<NotificationEvent>([this](const auto& event) { notification(event); });
}

GamePlayerData* Preprocessor::playerDataOf(int gameId)
{
    auto* game = m_model.catalogue.byId(gameId);
    return game && game->playerContext ? &*game->playerContext : nullptr;
}

void Preprocessor::addLobbySpins(int count)
{
    auto& spins = m_model.player.lobbySpins;
    spins = static_cast<int>(std::min<std::int64_t>(MAX_LOBBY_SPINS, std::int64_t{spins} + count));
}

void Preprocessor::addCredits(std::int64_t change)
{
    m_model.player.setCredits(cappedSum(m_model.player.credits(), change));
}

void Preprocessor::apply(const MetaGameDataUpdate& update)
{
    auto& player = m_model.player;
    append(player.betMultipliers, update.betMultipliers);
    if (update.lobbySpins != -1)
        addLobbySpins(update.lobbySpins);
    if (update.playerExperience != -1)
        player.setPlayerExperience(update.playerExperience);
    if (update.playerLevel != -1)
        player.setPlayerLevel(update.playerLevel);
    append(player.playerLevelThresholds, update.playerLevelThresholds);
    allowBets(update.vpBetMultipliers);

    auto* game = playerDataOf(update.gameId);
    if (!game)
        return;
    if (update.gameExperience != -1)
        game->gameExperience = update.gameExperience;
    if (update.gameLevel != -1)
        game->gameLevel = player.gameLevels[update.gameId] = update.gameLevel;
    player.tellOfLevel();
    append(game->gameLevelThresholds, update.gameLevelThresholds);
    if (update.gameLevelUpSpins != -1)
        addLobbySpins(update.gameLevelUpSpins);
}

void Preprocessor::levelUp(const GameLevelUpEvent& event)
{
    if (auto* game = playerDataOf(event.gameId)) {
        game->gameLevel = event.gameLevel;
        append(game->gameLevelThresholds, event.gameLevelThresholds);
        // The experience comes with the next message. Until then the level counts as just reached.
        if (const auto& bounds = game->gameLevelThresholds; bounds.size() > 1)
            game->gameExperience = std::max(game->gameExperience, bounds[bounds.size() - 2]);
        m_model.player.gameLevels[event.gameId] = event.gameLevel;
        m_model.player.tellOfLevel();
    }
    if (event.lobbySpins >= 0) // -1: the level brings none
        addLobbySpins(event.lobbySpins);
    addCredits(event.credits);
}

void Preprocessor::levelUp(const PlayerLevelUpEvent& event)
{
    auto& player = m_model.player;
    append(player.playerLevelThresholds, event.playerLevelThresholds);
    player.setPlayerLevel(event.playerLevel);
    addCredits(event.credits);
    addLobbySpins(event.lobbySpins); // 0: the level brings none
    append(player.betMultipliers, event.betMultipliers);
    allowBets(event.vpBetMultipliers);
    if (event.playerExperience > 0) // else the server has not told it
        player.setPlayerExperience(event.playerExperience);
}

void Preprocessor::allowBets(const std::vector<std::int64_t>& more)
{
    const auto& known = m_model.player.vpBetMultipliers();
    std::set<std::int64_t> bets(known.begin(), known.end());
    bets.insert(more.begin(), more.end());
    if (bets.size() > known.size())
        m_model.player.setVpBetMultipliers({bets.begin(), bets.end()});
}

void Preprocessor::login(const AuthenticationSuccessfulEvent& event)
{
    auto& player = m_model.player;
    player.setCredits(event.credits);
    if (player.session != event.session)
        player.earlierSession = std::exchange(player.session, event.session);
    player.permissions.clear();
    for (const int permission : event.permissions)
        if (permission >= int(Permission::CanPlay) && permission <= int(Permission::CanInit))
            player.permissions.push_back(Permission(permission));

    for (const auto& game : event.gameList)
        m_model.catalogue.add(game);
    player.setState(PlayerState::LoggedIn);

    if (event.player)
        apply(*event.player);
    for (const auto& game : m_model.catalogue.games())
        if (game->playerContext)
            player.gameLevels[game->id] = game->playerContext->gameLevel;

    std::vector<Notification> notifications;
    for (const auto& notification : event.notifications)
        if (notification.isKnown())
            notifications.push_back(notification);
        else
            m_log.warn("Trying to decode an unsupported Notification type. Type: {type}", {{"type", notification.type}});
    m_model.notifications.replace(std::move(notifications));
}

void Preprocessor::apply(const PlayerLoginData& data)
{
    auto& player = m_model.player;
    player.setPlayerExperience(data.playerExperience);
    player.setPlayerLevel(data.playerLevel);
    player.setSecondsToCoins(data.secondsToCoins);
    player.setSecondsToSpins(data.secondsToSpins);
    player.lobbySpins = data.lobbySpins;
    player.betMultipliers = data.betMultipliers;
    player.playerLevelThresholds = data.playerLevelThresholds;
    player.vpConfig = static_cast<const VPConfig&>(data);
    player.setVpBetMultipliers(data.vpBetMultipliers);
    player.setVpSkins(data.vpSkins);
    player.firstName = data.firstName;
    player.lastName = data.lastName;
    player.vpSkinsList = data.vpSkinsList;
    std::vector<KnownPlayer> friends;
    for (const auto& known : data.friends) { // a login does not tell the friends' levels in games: the known ones stay
        const auto* before = m_model.friendById(known.userId);
        friends.push_back({known, before ? before->gameLevels : std::map<int, int>()});
    }
    m_model.friends = std::move(friends);
    m_model.systemMessages = data.systemMessages;
    for (auto& message : m_model.systemMessages)
        message.expiration = m_clock.uptime() + boundedMilliseconds(message.expiration); // sent as the time that is left
    if (data.harvest)
        apply(*data.harvest);
}

// A single notification of an unknown type does not come this far: MessageTypes drops its event.
void Preprocessor::notification(const NotificationEvent& event)
{
    if (event.cause == NotificationCause::Creation)
        m_model.notifications.add(event);
    else
        m_model.notifications.update(event);
}
