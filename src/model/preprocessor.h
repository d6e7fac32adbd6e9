#pragma once
#include "messages/casino/events.h"
#include "messages/casino/gaffe.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "messages/engine/login.h"
#include "messages/poker/messages.h"
#include "model/message_types.h"
#include "model/model.h"

// The one place where what the game server says changes the model. It runs before callbacks and listeners, so that
// these always find the message applied.
class Preprocessor final {
public:
    explicit Preprocessor(Model& model)
        : m_model(model)
    {
    }
    // All messages of the casino and the poker table, with their steps.
    void addTypes(MessageTypes& types);

    // For other families of messages, too.
    void apply(const MetaGameDataUpdate& update);
    void addLobbySpins(int count);

private:
    void addPokerTypes(MessageTypes& types);
    void addCasinoRequests(MessageTypes& types);
    void addCasinoEvents(MessageTypes& types);

    void login(const AuthenticationSuccessfulEvent& event);
    void apply(const PlayerLoginData& data);
    void apply(int gameId, const GameInitContext& context);
    void apply(const Harvest& harvest);
    void setCountdowns(std::int64_t secondsToCoins, std::int64_t secondsToSpins);
    void addCredits(std::int64_t change);
    void notification(const NotificationEvent& event);
    void addIncomplete(const GameInstance& instance);
    void endIfLost(std::string_view instanceId, std::int64_t amount);
    void levelUp(const PlayerLevelUpEvent& event);
    void levelUp(const GameLevelUpEvent& event);
    void lobby(const LobbyUpdateEvent& event);
    void clearLobbyCredits(int gameId);
    void addBets(const std::vector<std::int64_t>& more);
    GamePlayerData* playerDataOf(int gameId); // null when the server does not have the game, or nothing about it

    Model& m_model;
    Logger m_log{"Preprocessor"};
};
