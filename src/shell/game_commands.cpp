#include "shell/game_commands.h"
#include "core/console.h"
#include "core/numbers.h"
#include "messages/casino/gaffe.h"
#include "platform/platform.h"
#include "services/health_monitor.h"
#include <fmt/format.h>

namespace {
// The console tells later whether the server has allowed it.
template <class Request> void change(Resources& resources, const Centre& centre, std::string what, const Request& request)
{
    resources.monitor.send(request, centre.lifetime(), [&console = resources.console, what](const Response& reply) {
        console.addMessage(what + (reply.isSuccess ? " change successful." : " change failed: " + reply.errorString));
    });
}

std::string state(const Resources& resources, const Centre& centre)
{
    if (!resources.monitor.isConnected())
        return "Current state: disconnected";
    if (centre.isLoading())
        return "Current state: loadingGame";
    return centre.isInGame() ? "Current state: inGame" : "Current state: inLobby";
}
}

void addGameCommands(Resources& resources, const Centre& centre)
{
    auto& console = resources.console;
    console.add("setPlayerLevel", "Set player level [level]", centre.lifetime(), [&](int level) {
        if (level < 1)
            return fmt::format("Cannot set player level to: {}", level);
        change(resources, centre, "Player level", GaffeLevelsRequest{.playerLevel = level});
        return fmt::format("Sending request to set player level to: {}", level);
    });
    console.add("setPlayerCredits", "Set player credits [credits]", centre.lifetime(), [&](std::int64_t credits) {
        if (credits < 0)
            return fmt::format("Cannot set player credits to: {}", credits);
        change(resources, centre, "Player credits", GaffePlayerCreditsRequest{credits});
        return "Sending request to set player credits to: " + moneyText(credits);
    });
    console.add("setGameLevel", "Set game level [level, gameId (optional if in-game)]", centre.lifetime(),
        [&](int level, std::optional<int> gameId) {
            if (level < 1)
                return fmt::format("Cannot set game level to: {}", level);
            const int id = gameId.value_or(0) > 0 ? *gameId : centre.gameId();
            if (id <= 0)
                return fmt::format("Cannot set game level for game ID: {}", id);
            change(resources, centre, "Game level", GaffeLevelsRequest{.gameId = id, .gameLevel = level});
            return fmt::format("Sending request to set game level for {} to: {}", id, level);
        });
    constexpr auto Help = "Returns the current state, of: disconnected, inLobby, inGame; use optional parameter q to copy result "
                          "to clipboard";
    console.add("state", Help, centre.lifetime(), [&](const std::optional<std::string>& parameter) {
        const auto text = state(resources, centre);
        if (!parameter)
            return text;
        if (*parameter != "q")
            return text + "\nUnknown parameter '" + *parameter + "', did you mean to use 'q' for copy to clipboard?";
        resources.platform.device().copyToClipboard(text);
        return text + "\nReturn text copied to clipboard.";
    });
}
