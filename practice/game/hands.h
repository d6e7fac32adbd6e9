#pragma once
#include "messages/poker/messages.h"
#include "practice/game/friends.h"
#include "practice/game/notices.h"
#include "practice/game/progress.h"
#include "practice/rules/strategy.h"

namespace practice {
// Plays the hands, from the deal to the last card of a double-up. Each step is taken once: who has lost the answer asks for the
// state of the hand.
class Hands {
public:
    Hands(Casino& casino, Notices& notices, Friends& friends)
        : m_casino(casino)
        , m_notices(notices)
        , m_friends(friends)
    {
    }

    VPInitResponse init(Session& session, const VPInitRequest& request);
    VPListGamesResponse list(Session& session, const VPListGamesRequest& request);
    VPDealResponse deal(Session& session, const VPDealRequest& request);
    VPDrawResponse draw(Session& session, const VPDrawRequest& request);
    VPDoubleUpDealResponse doubleUp(Session& session, const VPDoubleUpDealRequest& request);
    VPDoubleUpSelectResponse pick(Session& session, const VPDoubleUpSelectRequest& request);
    VPCompleteGameResponse collect(Session& session, const VPCompleteGameRequest& request);
    VPGameStateResponse state(Session& session, const VPGameStateRequest& request);
    VPResumeGameResponse resume(Session& session, const VPResumeGameRequest& request);

private:
    PlayedHand find(const Session& session, const std::string& id);
    PlayedHand played(const Session& session, const std::string& id, std::initializer_list<PlayedHand::Stage> stages);
    const Strategy& strategy(const Variant& variant);
    std::optional<Shorts> forcedCards(Session& session, const Variant& variant, const std::optional<std::vector<int>>& cards);
    PlayedHand newHand(Session& session, const Variant& variant, const PlayerRow& player, Long bet, std::optional<Shorts> forced);
    Progress close(Session& session, PlayedHand& hand, PlayerRow& player);

    Casino& m_casino;
    Notices& m_notices;
    Friends& m_friends;
    std::map<int, Strategy> m_strategies; // by game, made when first needed
};
}
