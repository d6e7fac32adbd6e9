#pragma once
#include "messages/casino/player.h"
#include "messages/engine/game.h"
#include "messages/engine/notification.h"

// What a login sends. The first five fields describe the client; this client leaves them out.
struct AuthRequest {
    std::string browser, runtimeVersion, operatingSystem, resolution;
    int frameRate = -1;
    // The game session to go on with after a lost connection, otherwise the account session that the web services have given.
    std::string session;
    std::string applicationToken;
    template <class M = AuthRequest> static constexpr auto fields()
    {
        return std::tuple{optional<std::string>("cl.4", &M::browser), optional<Integer>("cl.1", &M::frameRate),
            optional<std::string>("cl.0", &M::runtimeVersion), optional<std::string>("cl.3", &M::operatingSystem),
            optional<std::string>("cl.2", &M::resolution), optional<std::string>("c", &M::session),
            optional<std::string>("1", &M::applicationToken)};
    }
};
// The record of a login frame.
struct LoginRecord {
    AuthRequest request;
    template <class M = LoginRecord> static constexpr auto fields() { return std::tuple{required<Record>("B", &M::request)}; }
};

// The login's answer is one of these two events.
struct AuthenticationFailedEvent {
    static constexpr MessageType MESSAGE_TYPE{-7, "AuthenticationFailed"};
    std::string errorMessage;
    template <class M = AuthenticationFailedEvent> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("S", &M::errorMessage)};
    }
};

struct AuthenticationSuccessfulEvent {
    static constexpr MessageType MESSAGE_TYPE{-8, "AuthenticationSuccessful"};
    std::int64_t credits = 0, serverTime = 0; // `credits` in hundredths, `serverTime` in milliseconds since 1970
    int sessions = 0; // the player's live game sessions, this one included
    std::vector<int> permissions; // each is the number of a Permission (model/player.h)
    std::string session; // the game session's id
    std::vector<GameRecord> gameList;
    std::vector<Notification> notifications;
    std::optional<PlayerLoginData> player;
    template <class M = AuthenticationSuccessfulEvent> static constexpr auto fields()
    {
        return std::tuple{optional<Record>("e", &M::player), required<Long>("9", &M::credits),
            required<Long>("AB", &M::serverTime), required<Short>("f", &M::sessions), required<Shorts>("AK", &M::permissions),
            optional<std::string>("AI", &M::session), required<Records>("c", &M::gameList),
            alwaysWritten<Records>("AD", &M::notifications)};
    }
};
