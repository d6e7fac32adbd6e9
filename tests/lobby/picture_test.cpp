#include "gallery.h"
#include "testing/texts_fit.h"

TEST_CASE("lobby: pictures, and all texts fit")
{
    for (const auto& viewer : VIEWERS) {
        LobbyApp app(viewer.form, viewer.language, viewer.artScale);
        app.show();
        app.platform->pass(700);
        checkTextsFit(*app.lobby);
        viewer.save(app.platform->picture(), "lobby");
    }
}
