#pragma once
#include "core/text.h"
#include "popups/credits_low_popup.h"
#include "popups/game_level_up_popup.h"
#include "popups/invitation_popup.h"
#include "popups/player_level_up_popup.h"
#include "popups/promo_credits_popup.h"
#include "popups/slots_unlock_popup.h"
#include "popups/text_keys.h"
#include "popups/theme_choice_popup.h"
#include "popups/theme_popup.h"
#include "testing/game_app.h"

// The popups of this room, as they come most of the time. Those that ask to connect again stand in tests/kit/popup_gallery.h.
namespace gallery {
using PopupPtr = std::unique_ptr<Popup>;

inline NoticeText inWords(const Resources& resources, std::string_view title, std::string_view message)
{
    const TextValues values{{"COINS", "$50,000.00"}, {"THEMES", "2"},
        {"THEME_NAME", upperCase(resources.texts.get("Reward.Own.PeacockTitle"), resources.texts.language())}};
    return {.title = resources.texts.get(title, values), .text = resources.texts.get(message, values)};
}

struct PopupExample {
    std::string name;
    PopupPtr (*make)(Resources&);
};
inline const PopupExample POPUPS[]{
    {"player-level",
        [](Resources& resources) -> PopupPtr {
            return Node::make<PlayerLevelUpPopup>(resources, PlayerLevelUp{.level = 28, .credits = 25'000, .raisesBets = true});
        }},
    {"game-level",
        [](Resources& resources) -> PopupPtr {
            return Node::make<GameLevelUpPopup>(
                resources, GameLevelUp{.gameId = 1, .level = 12, .credits = 10'000, .lobbyCredits = 3'000});
        }},
    {"promo-credits",
        [](Resources& resources) -> PopupPtr {
            return Node::make<PromoCreditsPopup>(
                resources, inWords(resources, "Reward.Own.GiftTitle", "Reward.Own.GiftMessage"), 5'000'000, "id");
        }},
    {"invitation",
        [](Resources& resources) -> PopupPtr {
            return Node::make<InvitationPopup>(resources, AcceptedInvitations{{1, 2, 3}, 300'000, {"id"}});
        }},
    {"theme",
        [](Resources& resources) -> PopupPtr {
            return Node::make<ThemePopup>(
                resources, inWords(resources, "Reward.Own.ThemeTitle", "Reward.Own.ThemeMessage"), 2, "id");
        }},
    {"themes",
        [](Resources& resources) -> PopupPtr {
            return Node::make<ThemePopup>(resources, inWords(resources, "Reward.Own.ThemesTitle", "Reward.Own.ThemesMessage"),
                ThemePopup::OF_HIS_CHOICE, "id");
        }},
    {"reward-later", [](Resources& resources) -> PopupPtr { return failureNotice(resources, PopupMessage::REWARD_LATER); }},
    {"reward-gone", [](Resources& resources) -> PopupPtr { return failureNotice(resources, PopupMessage::REWARD_GONE); }},
    {"theme-choice", [](Resources& resources) -> PopupPtr { return Node::make<ThemeChoicePopup>(resources, 2); }},
    {"slots-unlock", [](Resources& resources) -> PopupPtr { return Node::make<SlotsUnlockPopup>(resources); }},
    {"credits-low", [](Resources& resources) -> PopupPtr { return Node::make<CreditsLowPopup>(resources, [] {}); }},
    {"credits-none",
        [](Resources& resources) -> PopupPtr {
            resources.model.player.setVpBetMultipliers({100});
            auto popup = Node::make<CreditsLowPopup>(resources, [] {});
            resources.model.player.setVpBetMultipliers({});
            return popup;
        }},
};
}
