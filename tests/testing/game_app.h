#pragma once
#include "shell/services.h"
#include "testing/person.h"
#include "testing/screen.h"
#include "testing/seldom_drawn.h"
#include <doctest/doctest.h>

// All that a screen of the game needs, as the app itself sets it up: the services, the art and sounds, the texts of any
// language. Nobody has logged in.
class GameApp : public Screen {
public:
    explicit GameApp(FormFactor form = FormFactor::Phone, const std::string& language = "en", int artScale = 1);
    GameApp(Size screen, const ScreenForm& form, const std::string& language = "en");
    ~GameApp() override;
    void loadTexts(const std::string& language); // screens that are made after this speak the language
    void load(AssetList list);

    Services services;
    Resources& resources = services.resources;
    Texts& texts = resources.texts;
    AssetStore& assets = resources.assets;
    Model& model = resources.model;
    Windows& windows = resources.windows;
    PopupQueue& popups = resources.popups;
    Person person{*platform, stage};

private:
    SeldomDrawn m_frames{*this};
};

// The forms, languages and scales in which tests look at screens with many texts and pictures.
inline const struct Viewer {
    FormFactor form;
    std::string language;
    int artScale;
    void save(const Screenshot& picture, const std::string& screen) const
    {
        picture.save("build/pictures/" + screen + "-" + std::string(layoutName(form)) + "-x" + std::to_string(artScale) + "-"
            + language + ".png");
    }
} VIEWERS[]{{FormFactor::Phone, "en", 1}, {FormFactor::Tablet, "en", 1}, {FormFactor::Phone, "en", 2},
    {FormFactor::Phone, "de", 1}, {FormFactor::Tablet, "tr", 1}, {FormFactor::Phone, "zh", 1}, {FormFactor::Web, "en", 1},
    {FormFactor::Web, "de", 2}};
