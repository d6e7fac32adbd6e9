#pragma once
#include "core/events.h"
#include "messages/engine/game.h"
#include <optional>

// The events by which a screen asks for another one that it does not know: `screens.dispatch(Screens::STORE)`. The main screen
// carries them out, and PageStage FULL_SCREEN. SALE, ALLOW_HOME, SORT_CHANGE and BIG_WIN ask for nothing: they tell the others
// what has changed.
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
    static constexpr EventType<GameChoice> GAME{"game"}; // opens this game
    static constexpr EventType<> STORE{"headerStore"};
    static constexpr EventType<bool> SALE{"sale"}; // whether the store has a sale now
    // Opens the options of the open game, or of the latest game of that type.
    static constexpr EventType<std::optional<GameType>> OPTIONS{"options"};
    static constexpr EventType<> PAYTABLE{"headerPaytable"}; // opens or closes the open game's paytable
    static constexpr EventType<> MENU{"headerMenu"}; // opens or closes the side menu
    static constexpr EventType<bool> ALLOW_HOME{"updatedHomeEnabled"}; // false while a hand is played: there is no way home then

    // True: the game shall fill the whole screen, which browsers allow only during a click. False: it shall be in the page, where
    // it may be already. If nobody listens to this event, the browser has no full screen.
    static constexpr EventType<bool> FULL_SCREEN{"headerFullscreen"};

    static constexpr EventType<> SETTINGS{"settings"};
    static constexpr EventType<> SORT_CHANGE{"sortChange"}; // another order of the lobby's games has been set
    static constexpr EventType<> HELP{"help"};
    static constexpr EventType<CardOwner> PLAYER_CARD{"playerCard"};
    static constexpr EventType<> SHARE_LEVEL{"shareLevel"};
    static constexpr EventType<> LOG_OUT{"logOut"};
    static constexpr EventType<> CHANGE_PASSWORD{"changePassword"};
    static constexpr EventType<> GUEST_WARNING{"openGuestWarning"}; // tells a guest that he may lose what he has won
    static constexpr EventType<std::string> SWITCH_TO_SLOTS{"switchToSlots"}; // to the slots app of the edition with this name
    static constexpr EventType<std::string> SWITCH_CASINO{"switchCasino"}; // to the poker app of the edition with this name
    static constexpr EventType<> SLOTS{"headerSlots"}; // the slots game of the same page
    static constexpr EventType<> RATE_APP{"rateApp"};
    // A big win and all its popups have been shown: a good time to ask for a rating.
    static constexpr EventType<> BIG_WIN{"bigWin"};
};
