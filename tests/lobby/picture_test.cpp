#include "gallery.h"
#include "testing/texts_fit.h"

TEST_CASE("lobby: pictures, and all texts fit")
{
    const struct {
        FormFactor form;
        std::string language;
        int scale;
    } cases[]{{FormFactor::Phone, "en", 1}, {FormFactor::Tablet, "en", 1}, {FormFactor::Phone, "en", 2},
        {FormFactor::Phone, "de", 1}, {FormFactor::Tablet, "tr", 1}, {FormFactor::Phone, "zh", 1}};
    for (const auto& [form, language, scale] : cases) {
        LobbyApp app(form, language, scale);
        app.show();
        app.platform->pass(700);
        checkTextsFit(*app.lobby);
        const auto name = "build/pictures/lobby-" + std::string(layoutName(form)) + "-x" + std::to_string(scale) + "-" + language;
        app.platform->picture().save(name + ".png");
    }
}
