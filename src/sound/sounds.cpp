#include "sound/sounds.h"

std::vector<SoundFile> appSounds(std::string_view edition)
{
    using namespace AppSound;
    const std::string shared = "shared/", own = std::string(edition) + "/";
    const auto file = [](std::string_view name, const std::string& folder, std::string_view group = SoundGroup::FX) {
        return SoundFile{std::string(name), group, folder};
    };
    return {
        file(CLICK, shared),
        file(GAME_LEVEL_UP, own),
        file(NEW_SKIN_UNLOCK, own),
        file(OPTIONS_SLIDE, shared),
        file(PLAYER_LEVEL_UP, own),
        file(BUY_COINS, shared),
        file(COIN_COLLECT, shared),
        file(ICON_SNAP, shared),
        file(LOBBY_LOOP, own, SoundGroup::MUSIC),
        file(GAME_LOADER_LOOP, own, SoundGroup::MUSIC),
        file(TO_LOBBY, shared),
        file(TO_MENU, shared),
    };
}
