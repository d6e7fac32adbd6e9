#pragma once
#include "kit/backdrops.h"
#include "page/page_header.h"
#include "page/page_help.h"
#include "shell/page_stage.h"
#include "testing/game_app.h"

// The game in a page, played with an account of the maker's portal.
struct PageApp : GameApp {
    explicit PageApp(float width = 1024, int artScale = 1)
        : GameApp({width * float(artScale), 830 * float(artScale)}, {FormFactor::Web, {width, 830}, artScale})
    {
        model.player.begin(AccountTypeId::NOLVAR);
        model.player.setCredits(128'450'000);
        model.player.setPlayerLevel(47);
    }
    PageHeader& addHeader()
    {
        stage.insert(lobbyBackground(resources), 0);
        auto& header = stage.insert(Node::make<PageHeader>(resources), 1);
        frames(2);
        return header;
    }

    HeadlessPage& page = *platform->hostPage();
    PageStage pageStage{resources, page};
};
