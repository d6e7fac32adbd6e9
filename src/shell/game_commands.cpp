#include "shell/game_commands.h"
#include "core/console.h"
#include "core/numbers.h"
#include "kit/copied_answer.h"
#include "kit/popup_queue.h"
#include "link/transaction_handler.h"
#include "messages/casino/gaffe.h"
#include "popups/game_level_up_popup.h"
#include "popups/player_level_up_popup.h"
#include <fmt/format.h>

namespace {
// The console tells later whether the server has allowed the change.
template <class Request> void change(Resources& resources, const Lifetime& owner, std::string what, const Request& request)
{
    resources.server.send(request, owner, [&console = resources.console, what](const Response& reply) {
        console.addMessage(what + (reply.isSuccess ? " change successful." : " change failed: " + reply.errorString));
    });
}

std::string state(const Resources& resources, const OpenGame& game)
{
    if (resources.server.isHeld())
        return "Current state: disconnected";
    if (game.hasTable())
        return "Current state: inGame";
    return game.state() == OpenGame::State::Lobby ? "Current state: inLobby" : "Current state: loadingGame";
}
}

void addGameCommands(Resources& resources, const OpenGame& game, const Lifetime& owner)
{
    auto& console = resources.console;
    console.add("setPlayerLevel", "Set player level [level]", owner, [&](int level) {
        if (level < 1)
            return fmt::format("Cannot set player level to: {}", level);
        change(resources, owner, "Player level", GaffeLevelsRequest{.playerLevel = level});
        return fmt::format("Sending request to set player level to: {}", level);
    });
    console.add("setPlayerCredits", "Set player credits [credits]", owner, [&](std::int64_t credits) {
        if (credits < 0)
            return fmt::format("Cannot set player credits to: {}", credits);
        change(resources, owner, "Player credits", GaffePlayerCreditsRequest{credits});
        return "Sending request to set player credits to: " + moneyText(credits);
    });
    console.add(
        "setGameLevel", "Set game level [level, gameId (optional if in-game)]", owner, [&](int level, std::optional<int> gameId) {
            if (level < 1)
                return fmt::format("Cannot set game level to: {}", level);
            int id = gameId.value_or(Resources::NOT_IN_GAME);
            if (id <= 0 && game.hasTable())
                id = game.gameId();
            if (id <= 0)
                return fmt::format("Cannot set game level for game ID: {}", id);
            change(resources, owner, "Game level", GaffeLevelsRequest{.gameId = id, .gameLevel = level});
            return fmt::format("Sending request to set game level for {} to: {}", id, level);
        });
    console.add("fakeGameLevel", "Opens a fake game level up pop-up", owner, [&] {
        resources.popups.open(Node::make<GameLevelUpPopup>(
            resources, GameLevelUp{.gameId = 1, .level = 4, .credits = 10'000, .lobbyCredits = 3'000}));
        return std::string("Fake game level up pop-up opened.");
    });
    console.add("fakePlayerLevel", "Opens a fake player level up pop-up", owner, [&] {
        resources.popups.open(
            Node::make<PlayerLevelUpPopup>(resources, PlayerLevelUp{.level = 1, .credits = 4, .raisesBets = true}));
        return std::string("Fake player level up pop-up opened.");
    });
    constexpr auto Help = "Returns the current state, of: disconnected, inLobby, inGame; use optional parameter q to copy result "
                          "to clipboard";
    console.add("state", Help, owner,
        [&](const std::optional<std::string>& parameter) { return copiedAnswer(resources, state(resources, game), parameter); });
}
