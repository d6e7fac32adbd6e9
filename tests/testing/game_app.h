#pragma once
#include "shell/services.h"
#include "testing/person.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

// All that a screen of the game needs, as the app itself sets it up: the services, the art and sounds, the texts of any
// language. Nobody has logged in.
class GameApp : public Screen {
public:
    explicit GameApp(FormFactor form = FormFactor::Phone, const std::string& language = "en", int artScale = 1);
    GameApp(Size screen, const ScreenForm& form, const std::string& language = "en");
    ~GameApp() override;
    void loadTexts(const std::string& language); // screens that are made from now on speak it

    Services services;
    Resources& resources = services.resources;
    Texts& texts = resources.texts;
    AssetStore& assets = resources.assets;
    Model& model = resources.model;
    Windows& windows = resources.windows;
    PopupQueue& popups = resources.popups;
    Person person{*platform, stage};
};
