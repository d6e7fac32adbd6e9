#include "lobby/lobby_commands.h"
#include "assets/art_files.h"
#include "core/console.h"
#include "kit/copied_answer.h"
#include "kit/screens.h"
#include "lobby/game_grid.h"
#include "model/model.h"
#include <fmt/format.h>

namespace {
std::string describe(const Resources& resources, const LobbyGame& game)
{
    const auto* known = resources.model.catalogue.byId(game.id);
    return fmt::format("[object LobbyGameType, name: '{0}', game ID: {1}, asset name: '{2}', type: '{3}', localized: '{0}']",
        game.name, game.id, resources.artFiles.lobbyIcon(game.id), known ? int(known->type) : 0);
}
}

void addLobbyCommands(Resources& resources, const LobbyGames& games, const Lifetime& owner)
{
    resources.console.add("load", "Load the given game ID [gameId]", owner, [&](int id) {
        const auto* known = resources.model.catalogue.byId(id);
        for (const auto& game : games.all())
            if (known && game.id == id) {
                const auto answer = "Dispatched event to open game type: " + describe(resources, game);
                resources.screens.dispatch(Screens::GAME, {known->type, id}); // this removes the lobby
                return answer;
            }
        return fmt::format("No game type found for ID: {}", id);
    });
    constexpr auto Help = "Lists the lobby games in order, with position; use optional parameter q to copy result to clipboard";
    resources.console.add("getGameRoomIcons", Help, owner, [&](const std::optional<std::string>& parameter) {
        constexpr std::size_t Rows = GameGrid::ROWS;
        std::string text = "Lobby games:";
        for (std::size_t i = 0; i < games.all().size(); ++i)
            text += fmt::format(
                "\nIndex: {}, row: {}, col: {}, game: {}", i, i % Rows + 1, i / Rows + 1, describe(resources, games.all()[i]));
        return copiedAnswer(resources, text, parameter);
    });
}
