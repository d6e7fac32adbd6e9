#pragma once
#include "poker/table_look.h"
#include "poker/theme_loader.h"
#include "testing/game_app.h"

// The game with all that a poker table needs, in any of its themes.
class TableApp : public GameApp {
public:
    explicit TableApp(FormFactor form = FormFactor::Phone, int artScale = 1, int theme = TableTheme::CASINO)
        : GameApp(form, "en", artScale)
    {
        model.player.vpSkinsList = {{.id = 2, .backgroundColor = "0E9A90"}, {.id = 3, .backgroundColor = "2C5A96"}};
        setTheme(theme);
    }
    ~TableApp() override { stage.removeChildren(); } // the nodes use the colours until they end
    void setTheme(int theme)
    {
        resources.settings.set(Setting::POKER_SKIN_ID, theme);
        bool isLoaded = false;
        const Lifetime meanwhile;
        m_loader.load(meanwhile, [&](bool isComplete) { isLoaded = isComplete; });
        REQUIRE(platform->waitFor([&] { return isLoaded; }));
    }

private:
    ThemeLoader m_loader{resources}; // made before the public members below, which use it

public:
    const TableFiles& files = m_loader.files();
    TableLook look{resources, m_loader.colours(), files};
};
