#include "practice/web/pushes.h"
#include "messages/casino/events.h"
#include "practice/game/progress.h"
#include "practice/game/themes.h"
#include "practice/rules/levels.h"

namespace practice {
namespace {
// Puts into a message, or into one of its members, what the JSON has under the same keys.
template <class Member> void take(const Json& json, Member& member)
{
    if constexpr (requires { Member::fields(); }) {
        std::apply(
            [&](const auto&... field) {
                ((json.contains(field.key) ? take(json.at(std::string(field.key)), member.*field.member) : void()), ...);
            },
            Member::fields());
    } else if constexpr (requires { member.emplace(); }) { // an optional member
        take(json, member.emplace());
    } else if constexpr (std::is_enum_v<Member>) {
        member = static_cast<Member>(json.get<int>());
    } else if constexpr (requires { member.emplace_back(); } && !std::is_same_v<Member, std::string>) { // a list
        member.clear();
        for (const auto& element : json)
            take(element, member.emplace_back());
    } else {
        member = json.get<Member>();
    }
}
}

void Pushes::push(Long user, int type, const Json& payload)
{
    switch (type) {
    case VpGameAbandonedEvent::MESSAGE_TYPE.id:
        return abandonedElsewhere(user, payload);
    case VpGameResumedEvent::MESSAGE_TYPE.id:
        return resumedElsewhere(user, payload);
    case NotificationEvent::MESSAGE_TYPE.id:
        return notification(user, payload);
    case GameToggledEvent::MESSAGE_TYPE.id:
        return gameSwitched(payload);
    case LobbyUpdateEvent::MESSAGE_TYPE.id:
        return lobbyCredits(user);
    case VPGameNotNewEvent::MESSAGE_TYPE.id: {
        auto standing = m_casino.standing(user, payload.value("G", 1));
        standing.isNew = false;
        m_casino.data.save(standing);
        return m_casino.sessions.tellAll(user, VPGameNotNewEvent{standing.game});
    }
    case GameLevelUpEvent::MESSAGE_TYPE.id:
        return gameLevel(user, payload);
    case PlayerLevelUpEvent::MESSAGE_TYPE.id:
        return playerLevel(user, payload);
    case PlayerUpdatedEvent::MESSAGE_TYPE.id:
        return changed(user, payload);
    case VpSkinUnlockedEvent::MESSAGE_TYPE.id:
        return theme(user, payload);
    default:
        throw CallFailure{400, "This event cannot be pushed."};
    }
}

void Pushes::notification(Long user, const Json& payload)
{
    const auto details = payload.value("B", Json::object());
    RewardNotification reward;
    take(details, reward);
    if (reward.unlockAnyGameCount > 0) { // The player may choose a slots game. That only opens a popup, and nothing is kept.
        NotificationEvent event;
        event.type = Notices::Reward;
        event.id = "slots";
        event.details = reward;
        return m_casino.sessions.tellAll(user, event);
    }
    NoticeRow notice;
    notice.user = user;
    notice.type = payload.value("AE", static_cast<int>(Notices::Reward));
    notice.source = static_cast<int>(reward.source);
    notice.credits = reward.credits;
    notice.friendUser = reward.friendId;
    notice.theme = reward.vpSkin;
    notice.themeChoices = reward.vpSkinUnlockAnyCount;
    notice.title = payload.value("AL", "");
    notice.message = payload.value("AM", "");
    const auto sessions = m_casino.sessions.of(user);
    m_requests.notices.give(std::move(notice), sessions.empty() ? "" : sessions.front()->id);
}

// Another device of the player takes the hand.
void Pushes::resumedElsewhere(Long user, const Json& payload)
{
    const auto hand = payload.value("q", "");
    m_casino.data.run("UPDATE hands SET session = '' WHERE id = ? AND user = ? AND closedAt = 0", hand, user);
    auto& other = m_casino.sessions.begin(user);
    m_requests.hands.state(other, {hand});
}

// Another device of the player leaves a hand behind: the one that is named, or a new one.
void Pushes::abandonedElsewhere(Long user, const Json& payload)
{
    auto& other = m_casino.sessions.begin(user);
    if (payload.contains("q"))
        m_casino.data.run("UPDATE hands SET session = ? WHERE id = ? AND user = ? AND closedAt = 0", other.key,
            payload["q"].get<std::string>(), user);
    else
        m_requests.hands.deal(other, {payload.value("D", 1), betsAt(1).front(), {}});
    m_casino.sessions.end(other);
}

void Pushes::gameSwitched(const Json& payload)
{
    GameToggledEvent event{1, true};
    take(payload, event);
    if (event.enabled)
        m_casino.closedGames.erase(event.gameId);
    else
        m_casino.closedGames.insert(event.gameId);
    m_casino.sessions.tellEverybody(event);
}

// Credits wait in each game again, as many as its present level brings.
void Pushes::lobbyCredits(Long user)
{
    for (auto& standing : m_casino.standings(user)) {
        standing.collectedAt = standing.pricedAt = 0;
        m_casino.data.save(standing);
    }
    for (auto* session : m_casino.sessions.of(user))
        m_requests.lobby.tellRound(*session);
}

void Pushes::gameLevel(Long user, const Json& payload)
{
    auto standing = m_casino.standing(user, payload.value("G", 1));
    const int before = GAME_LEVELS.levelAt(standing.experience);
    GameLevelUpEvent event;
    event.gameId = standing.game;
    event.gameLevel = payload.value("E", before + 1);
    event.credits = GAME_LEVELS.awards(before, event.gameLevel);
    event.harvest = practice::lobbyCredits(event.gameLevel);
    event.gameLevelThresholds = GAME_LEVELS.bounds(event.gameLevel);
    take(payload, event);
    standing.experience = GAME_LEVELS.start(event.gameLevel);
    m_casino.data.save(standing);
    auto player = m_casino.player(user);
    player.earn(event.credits);
    m_casino.data.save(player);
    m_casino.sessions.tellAll(user, event);
}

void Pushes::playerLevel(Long user, const Json& payload)
{
    auto player = m_casino.player(user);
    const int before = PLAYER_LEVELS.levelAt(player.experience);
    PlayerLevelUpEvent event;
    event.playerLevel = payload.value("D", before + 1);
    event.credits = PLAYER_LEVELS.awards(before, event.playerLevel);
    event.playerLevelThresholds = PLAYER_LEVELS.bounds(event.playerLevel);
    event.playerExperience = PLAYER_LEVELS.start(event.playerLevel);
    take(payload, event);
    player.experience = event.playerExperience;
    player.earn(event.credits);
    m_casino.data.save(player);
    for (auto* session : m_casino.sessions.of(user)) {
        event.vpBetMultipliers = newBets(*session, event.playerLevel);
        take(payload, event); // the payload may name other bets
        m_casino.sessions.tell(*session, event);
    }
}

void Pushes::changed(Long user, const Json& payload)
{
    PlayerUpdatedEvent event;
    take(payload, event);
    auto player = m_casino.player(user);
    player.balance = event.credits == -1 ? player.balance : event.credits;
    player.experience = event.playerExperience == -1 ? player.experience : event.playerExperience;
    m_casino.data.save(player);
    if (event.gameId != -1) {
        auto standing = m_casino.standing(user, event.gameId);
        standing.experience = event.gameExperience == -1 ? standing.experience : event.gameExperience;
        event.gameExperience = standing.experience;
        m_casino.data.save(standing);
    }
    m_casino.sessions.tellAll(user, event);
}

void Pushes::theme(Long user, const Json& payload)
{
    VpSkinUnlockedEvent event{serverThemes().front().id};
    take(payload, event);
    auto player = m_casino.player(user);
    if (!owns(player, event.vpSkins))
        player.themes.push_back(static_cast<Byte>(event.vpSkins));
    m_casino.data.save(player);
    m_casino.sessions.tellAll(user, event);
}
}
