#pragma once
#include "messages/casino/events.h"
#include "messages/casino/gaffe.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "messages/engine/login.h"
#include "messages/poker/messages.h"
#include "model/message_types.h"
#include "model/model.h"

struct TournamentExtraData;

// Changes the model by what the game server says, before callbacks and listeners hear of it. addTypes() in preprocessor.cpp
// leads to what each message changes.
class Preprocessor final {
public:
    Preprocessor(Model& model, const Clock& clock)
        : m_model(model)
        , m_clock(clock)
    {
    }
    // Adds all messages with their steps.
    void addTypes(MessageTypes& types);

private:
    void addPokerTypes(MessageTypes& types);
    void addCasinoRequests(MessageTypes& types);
    void addCasinoEvents(MessageTypes& types);
    void addSlotTypes(MessageTypes& types);
    void addTournamentTypes(MessageTypes& types);
    void addBingoTypes(MessageTypes& types);
    void addBonusTypes(MessageTypes& types);

    void login(const AuthenticationSuccessfulEvent& event);
    void apply(const PlayerLoginData& data);
    void apply(int gameId, const GameInitContext& context);
    void apply(const Harvest& harvest);
    void apply(const MetaGameDataUpdate& update);
    void addLobbySpins(int count);
    void addBonus(int lobbySpins, std::int64_t credits); // `credits` is the new balance; -1 means that a value was not sent
    void setCountdowns(std::int64_t secondsToCoins, std::int64_t secondsToSpins);
    void addCredits(std::int64_t change);
    void notification(const NotificationEvent& event);
    void addIncomplete(const GameInstance& instance);
    void endHand(std::string_view instanceId, std::int64_t won = 0);
    void levelUp(const PlayerLevelUpEvent& event);
    void levelUp(const GameLevelUpEvent& event);
    void lobby(const LobbyUpdateEvent& event);
    void updateBoard(std::int64_t instanceId, const std::vector<TournamentScoreEntry>& scores,
        const std::optional<TournamentExtraData>& extra);
    void clearLobbyCredits(int gameId);
    void setState(int gameId, GameState state);
    void allowBets(const std::vector<std::int64_t>& more);
    GamePlayerData* playerDataOf(int gameId); // null if the server does not tell about the player in this game

    Model& m_model;
    const Clock& m_clock;
    bool m_isDealing = false; // the server has not answered yet, and a list of hands may lack the new one
    int m_themeChoices = 0; // how many themes a gift has offered when the player asked for one
    Logger m_log{"CasinoPreprocessor"};
};
