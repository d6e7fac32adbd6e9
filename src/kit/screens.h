#pragma once
#include "core/events.h"
#include "messages/engine/game.h"
#include <optional>

// What one screen asks of the others, of which it knows none: `screens.dispatch(Screens::STORE)`. The main screen carries it out.
class Screens final : public EventDispatcher {
public:
    // Whose card to show.
    struct CardOwner {
        std::int64_t userId = 0; // 0: the player's own card
        std::string externalId, displayName;
    };

    struct GameChoice {
        GameType type;
        int id;
    };

    static constexpr EventType<> HOME{"home"}; // back to the lobby
    static constexpr EventType<GameChoice> GAME{"game"}; // to be opened
    static constexpr EventType<> STORE{"headerStore"};
    static constexpr EventType<bool> SALE{"sale"}; // one begins or ends in the store
    static constexpr EventType<std::optional<GameType>> OPTIONS{"options"}; // of the open game, or of the latest of that type
    static constexpr EventType<> PAYTABLE{"headerPaytable"}; // of the open game: opens or closes it
    static constexpr EventType<> MENU{"headerMenu"}; // opens or closes the side menu
    static constexpr EventType<bool> ALLOW_HOME{"updatedHomeEnabled"}; // while a hand is played, there is no way home

    static constexpr EventType<> SETTINGS{"settings"};
    static constexpr EventType<> SORT_CHANGE{"sortChange"}; // of the games in the lobby
    static constexpr EventType<> HELP{"help"};
    static constexpr EventType<CardOwner> PLAYER_CARD{"playerCard"};
    static constexpr EventType<> SHARE_LEVEL{"shareLevel"};
    static constexpr EventType<> LOG_OUT{"logOut"};
    static constexpr EventType<> CHANGE_PASSWORD{"changePassword"};
    static constexpr EventType<> GUEST_WARNING{"openGuestWarning"}; // that he may lose what he has won
    static constexpr EventType<std::string> SWITCH_TO_SLOTS{"switchToSlots"}; // to this edition's slots app
    static constexpr EventType<std::string> SWITCH_CASINO{"switchCasino"}; // to this edition's poker app
    static constexpr EventType<> SLOTS{"headerSlots"}; // the slots game of the same page
    static constexpr EventType<> RATE_APP{"rateApp"};
    static constexpr EventType<> BIG_WIN{"bigWin"}; // and all that came of it has been shown: a good time to ask for a rating
};
