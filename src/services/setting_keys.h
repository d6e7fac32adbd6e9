#pragma once
#include <cstdint>
#include <string>

// For whom a setting holds: everybody on this device, or only the running edition, the present player, or both.
enum class SettingScope { Device, Edition, Player, EditionAndPlayer };

struct SettingKey {
    std::string name;
    SettingScope scope;
    int initial = 0; // what a number is until it is set
    std::string part = {}; // of a setting that is kept for each of several things, such as open hands
};

namespace Setting {
inline const SettingKey VOLUME_MUSIC{"volumeMusic", SettingScope::Device, 100}; // percent
inline const SettingKey VOLUME_FX{"volumeFx", SettingScope::Device, 100}; // percent
inline const SettingKey ALLOW_NOTIFICATIONS{"allowNotifications", SettingScope::Device, 1}; // 1 or 0
inline const SettingKey AUTHENTICATION_TYPE{"authentication", SettingScope::Edition}; // empty: ask at the next start
inline const SettingKey NOLVAR_EMAIL{"nolvarEmail", SettingScope::Edition}; // of an account of the maker's own
inline const SettingKey NOLVAR_PASSWORD{"nolvarPassword", SettingScope::Edition}; // only found in old files
inline const SettingKey NOLVAR_MIXED_PASSWORD{"nolvarMixedPassword", SettingScope::Edition}; // see KeptPasswords
inline const SettingKey LAST_USER{"lastUser", SettingScope::Edition}; // the last player's user id; 0: no login has told it yet
inline const SettingKey GUEST_WARNING{"guestWarning", SettingScope::Edition}; // 1: firstGuestNotice() has been read
inline const SettingKey GUEST_ACCOUNT_ID{"guestAccountId", SettingScope::Edition}; // the guest's device id; empty: no guest
inline const SettingKey GUEST_USER{"guestUser", SettingScope::Edition}; // the user id of the guest's account
inline const SettingKey LOGIN_CHANGE{"loginChange", SettingScope::Edition}; // has a part for each user, see LoginChange
inline const SettingKey SORTING_METHOD{"sortingMethod", SettingScope::Player}; // of the lobby's games; 0: by level, 1: by name
inline const SettingKey VIBRATION{"vibration", SettingScope::EditionAndPlayer, 1}; // 1 or 0
inline const SettingKey POKER_SKIN_ID{"pokerSkinId", SettingScope::EditionAndPlayer}; // see TableTheme
inline const SettingKey SEEN_NOTIFICATIONS{"seenNotifications", SettingScope::EditionAndPlayer}; // ids, with commas between them
inline const SettingKey POKER_HELD{"pokerHeld", SettingScope::EditionAndPlayer}; // has a part for each open hand

inline SettingKey pokerHeld(std::string hand)
{
    return {POKER_HELD.name, POKER_HELD.scope, POKER_HELD.initial, std::move(hand)};
}
inline SettingKey loginChange(std::int64_t userId)
{
    return {LOGIN_CHANGE.name, LOGIN_CHANGE.scope, LOGIN_CHANGE.initial, std::to_string(userId)};
}
inline SettingKey rulesViewed(int gameId)
{
    // Old files have it under such a name, and not as a part.
    return {"rulesViewed_" + std::to_string(gameId), SettingScope::EditionAndPlayer};
}
}
