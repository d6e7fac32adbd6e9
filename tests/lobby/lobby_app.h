#pragma once
#include "kit/backdrops.h"
#include "kit/text_keys.h"
#include "lobby/lobby.h"
#include "lobby/text_keys.h"
#include "menu/header.h"
#include "shell/game_area.h"
#include "testing/game_app.h"

// The lobby of somebody who has played for a while, below its header and without a server.
struct LobbyApp : GameApp {
    template <class... Args>
    explicit LobbyApp(const Args&... args) // as for GameApp
        : GameApp(args...)
    {
        const auto add = [this](int id, int level, std::int64_t credits, bool isNew = false) {
            GamePlayerData data;
            data.gameLevel = level;
            data.gameExperience = 50;
            data.gameLevelThresholds = {0, 100};
            data.credits = credits;
            data.isNew = isNew;
            return &model.catalogue.add({.id = id, .type = GameType::VideoPoker, .playerContext = data});
        };
        add(8, 45, 250'00);
        add(4, 31, 0);
        add(1, 23, 75'00);
        add(3, 14, 0)->addIncomplete({"hand", 3});
        add(7, 12, 1'200'00);
        add(5, 9, 0);
        add(6, 4, 0);
        add(2, 0, 0, true);
        model.player.begin(AccountTypeId::NOLVAR);
        model.player.setCredits(1'284'500'00);
        model.player.setPlayerLevel(47);
        model.player.setSecondsToCoins(3725);
    }
    void show()
    {
        stage.insert(lobbyBackground(resources), 0);
        header = &stage.insert(Node::make<Header>(resources), 1);
        lobby = &stage.insert(Node::make<GameArea>(resources), 1).add<Lobby>(resources, std::floor(header->height()));
        frames(1);
    }
    Game& game(int id) { return *model.catalogue.byId(id); }

    Header* header = nullptr;
    Lobby* lobby = nullptr;
};
