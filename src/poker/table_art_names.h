#pragma once
#include <string_view>

// Names of textures and particle effects that the poker table uses. A theme brings its own pictures under the same names.
namespace TableArt {

// Table, footer and buttons
inline constexpr std::string_view GAME_BACKGROUND = "felt_texture_bg";
inline constexpr std::string_view GAME_BACKGROUND_ACCENT = "clouds"; // not in all themes
inline constexpr std::string_view BUTTON_DEAL = "deal_btn";
inline constexpr std::string_view BUTTON_STEPPER_DEFAULT = "coin_button";
inline constexpr std::string_view BUTTON_STEPPER_DISABLED = "scroll_btn_disabled";
inline constexpr std::string_view BUTTON_DOUBLE_UP = "double_up_btn";
inline constexpr std::string_view BUTTON_DOUBLE_UP_OUTLINE = "double_up_btn_highlight_anim";
inline constexpr std::string_view BUTTON_SPEED = "speed_btn";
inline constexpr std::string_view BUTTON_SPEED_ARROW_LIT = "lit_speed_btn_arrow";
inline constexpr std::string_view BUTTON_SPEED_ARROW_UNLIT = "unlit_speed_btn_arrow";
inline constexpr std::string_view METER_BACKGROUND = "meter_bg";
inline constexpr std::string_view METER_BOX = "meter_button";
inline constexpr std::string_view BET_MAX_GLOW = "max_bet_glow";

// Cards, the badge of a held card, and the pill: the rounded bar that tells the result
inline constexpr std::string_view CARD_FRONT = "card_front";
inline constexpr std::string_view CARD_SHADOW = "card_shadow";
inline constexpr std::string_view CARD_GLOW = "card_held_highlight";
inline constexpr std::string_view SUIT_CLUB_LARGE = "club_large";
inline constexpr std::string_view SUIT_DIAMOND_LARGE = "diamond_large";
inline constexpr std::string_view SUIT_HEART_LARGE = "heart_large";
inline constexpr std::string_view SUIT_SPADE_LARGE = "spade_large";
inline constexpr std::string_view SYMBOL_KING = "king";
inline constexpr std::string_view SYMBOL_QUEEN = "queen";
inline constexpr std::string_view SYMBOL_JACK = "jack";
inline constexpr std::string_view SYMBOL_JOKER = "joker_large";
inline constexpr std::string_view NUM_PREFIX = "num_"; // with the rank's name: "num_10"
inline constexpr std::string_view NUM_JACK = "num_j";
inline constexpr std::string_view NUM_QUEEN = "num_q";
inline constexpr std::string_view NUM_KING = "num_k";
inline constexpr std::string_view NUM_ACE = "num_a";
inline constexpr std::string_view NUM_JOKER = "num_joker";
inline constexpr std::string_view BACKGROUND_HELD = "held_btn";
inline constexpr std::string_view BACKGROUND_LARGE_MESSAGE = "large_message_bg";
inline constexpr std::string_view BACKGROUND_LARGE_MESSAGE_LOSE = "large_message_lose";

// Paytables
inline constexpr std::string_view PAYTABLE_INTERACTIVE_BG = "paytable_highlight_interactive";
inline constexpr std::string_view PAYTABLE_INTERACTIVE_CARD_OUTLINE = "card_stroke";
inline constexpr std::string_view PAYTABLE_CLASSIC_BG = "paytable_window_frame";
inline constexpr std::string_view PAYTABLE_CLASSIC_HIGHLIGHT = "paytable_highlight";
inline constexpr std::string_view PAYTABLE_CLASSIC_HIGHLIGHT_ROUNDED = "paytable_highlight_rounded";
inline constexpr std::string_view PAYTABLE_CLASSIC_DIVIDER = "paytable_frame_divider";
inline constexpr std::string_view PAYTABLE_CLASSIC_ROW_HIGHLIGHT = "paytable_spreadsheet_highlight";
// The signs of a large amount, such as $4,000 or $25K
inline constexpr std::string_view PAYTABLE_BONUS_DOLLAR = "royal_flush_$";
inline constexpr std::string_view PAYTABLE_BONUS_COMMA = "royal_flush_comma";
inline constexpr std::string_view PAYTABLE_BONUS_NUM_PREFIX = "royal_flush_"; // a digit or one of k, m, b, t and q follows
// Stands before the names of all these signs, for their narrow form.
inline constexpr std::string_view PAYTABLE_BONUS_CONDENSED_PREFIX = "condensed_";

// Options and theme list
inline constexpr std::string_view OPTIONS_TAB_SKIN = "options_icon_themes";
inline constexpr std::string_view OPTIONS_TAB_AUTOHOLD = "options_icon_autohold";
inline constexpr std::string_view OPTIONS_TAB_DOUBLEUP = "options_icon_double_up";
inline constexpr std::string_view OPTIONS_TAB_PAYTABLE = "options_icon_paytable";
inline constexpr std::string_view OPTIONS_TAB_FLIP = "options_icon_gameplay";
inline constexpr std::string_view OPTIONS_TAB_TUTORIAL = "options_icon_tutorial";
inline constexpr std::string_view OPTIONS_AUTOHOLD_STRATEGY = "strategy_large_icon";
inline constexpr std::string_view OPTIONS_AUTOHOLD_AGGRESSIVE = "aggressive_large_icon";
inline constexpr std::string_view OPTIONS_DOUBLEUP_ON = "double_up_large_icon";
inline constexpr std::string_view OPTIONS_PAYTABLE_DEFAULT = "paytable_default";
inline constexpr std::string_view OPTIONS_PAYTABLE_CLASSIC = "paytable_classic";
inline constexpr std::string_view OPTIONS_FLIP_ON = "card_flip_large_icon";
inline constexpr std::string_view OPTIONS_SKINLOCKED = "lock_icon";
inline constexpr std::string_view OPTIONS_SKINUNLOCK = "unlocking_icon";
inline constexpr std::string_view OPTIONS_SKIN_CASINO = "options_skin_casino";
inline constexpr std::string_view OPTIONS_SKIN_CLASSIC = "options_skin_classic";
inline constexpr std::string_view OPTIONS_STRIPE_CASINO = "band_casino";
inline constexpr std::string_view OPTIONS_STRIPE_CLASSIC = "band_classic";
inline constexpr std::string_view OPTIONS_SCROLLBAR_THUMB = "options_scrollbar";

// Animations and particle effects
inline constexpr std::string_view PILL_PREFIX = "Pill In_"; // frames
inline constexpr std::string_view CARD_PREFIX = "VTG Card Anim_"; // frames
inline constexpr std::string_view WILD_GLOW_BALL_XML = "wild_glow_ball";
inline constexpr std::string_view WILD_THIN_STAR_XML = "wild_thin_star";
inline constexpr std::string_view WIN_GLOW_BALL_XML = "win_glow_ball";
inline constexpr std::string_view WIN_THIN_STAR_XML = "win_thin_star";
}
