#include "practice/game/developer.h"
#include "messages/casino/events.h"
#include "practice/game/progress.h"
#include "practice/game/refusal.h"
#include "practice/rules/levels.h"

namespace practice {
GaffeRewardNotificationResponse Developer::reward(Session& session, const GaffeRewardNotificationRequest& request)
{
    m_casino.requireDeveloper(session.user, CGPError::NoGaffePermission);
    NoticeRow notice;
    notice.user = session.user;
    notice.type = Notices::Reward;
    notice.source = request.source;
    notice.credits = request.credits;
    notice.friendUser = request.friendId;
    notice.theme = request.vpSkin;
    notice.themeChoices = request.vpSkinUnlockAnyCount;
    m_notices.give(std::move(notice), session.id);
    return {};
}

GaffePlayerCreditsResponse Developer::balance(Session& session, const GaffePlayerCreditsRequest& request)
{
    m_casino.requireDeveloper(session.user, CGPError::NoGaffePermission);
    if (request.credits < 0)
        throw Refusal{CGPError::InvalidCreditValue};
    auto player = m_casino.player(session.user);
    player.balance = request.credits;
    m_casino.data.save(player);
    m_casino.sessions.tellOthers(session, balanceEvent(player));
    return {};
}

GaffeLevelsResponse Developer::levels(Session& session, const GaffeLevelsRequest& request)
{
    m_casino.requireDeveloper(session.user, CGPError::NoGaffePermission);
    const auto check = [](int level) {
        if (level < 1 || level > HIGHEST_LEVEL)
            throw Refusal{ServerError::EngineValidationError};
    };
    GaffeLevelsResponse reply;
    PlayerUpdatedEvent event; // for the player's other sessions
    if (request.playerLevel != -1) { // -1: this level stays as it is
        check(request.playerLevel);
        auto player = m_casino.player(session.user);
        reply.vpBetMultipliers = newBets(session, request.playerLevel);
        reply.playerLevel = request.playerLevel;
        reply.playerLevelThresholds = PLAYER_LEVELS.bounds(request.playerLevel);
        event.playerExperience = reply.playerExperience = player.experience = PLAYER_LEVELS.start(request.playerLevel);
        m_casino.data.save(player);
    }
    if (request.gameId != -1 || request.gameLevel != -1) {
        if (!findVariant(request.gameId))
            throw Refusal{ServerError::InvalidGameId};
        check(request.gameLevel);
        auto standing = m_casino.standing(session.user, request.gameId);
        event.gameId = reply.gameId = request.gameId;
        reply.gameLevel = request.gameLevel;
        reply.gameLevelThresholds = GAME_LEVELS.bounds(request.gameLevel);
        event.gameExperience = reply.gameExperience = standing.experience = GAME_LEVELS.start(request.gameLevel);
        m_casino.data.save(standing);
    }
    m_casino.sessions.tellOthers(session, event);
    return reply;
}
}
