#pragma once
#include "core/app.h"

class Activation;
class ArtFiles;
class AssetLoader;
class AssetStore;
class AudioManager;
class ClientActions;
class Config;
class Console;
class Fonts;
class Identity;
class JSBridge;
class Keys;
class Languages;
struct Model;
class Node;
class Platform;
class PopupQueue;
class PushRegistration;
class RestClient;
class Screens;
class Settings;
class Skin;
class SocialExtension;
class Stage;
class Texts;
class TransactionHandler;
class Windows;

// The services that the whole client shares. shell/services.h makes each once, and they last as long as the app. A screen's
// constructor takes these and what the screen shows. A new service for all screens is added here.
struct Resources {
    Platform& platform;
    const AppInfo& app;
    Console& console;
    Settings& settings; // what the game remembers on this device
    Config& config; // what the package and the maker's services set
    const Languages& languages;
    Texts& texts;
    RestClient& rest;
    Identity& identity;
    ClientActions& actions; // tells the maker what the player does
    PushRegistration& push;
    JSBridge& bridge; // to the page around the game
    SocialExtension& social; // the network in which the player may have friends
    Activation& activation; // tells when the app goes into the background and comes back
    Stage& stage;
    Fonts& fonts;
    AssetStore& assets; // the art and sounds that are loaded
    AssetLoader& loader; // loads files into `assets`
    const ArtFiles& artFiles; // tells which files hold the art of a game or theme
    Skin& skin; // colours and measures of the edition's look
    AudioManager& audio;
    Model& model;
    TransactionHandler& server; // sends requests to the game server and raises its events
    Screens& screens; // what screens ask of each other
    Windows& windows;
    PopupQueue& popups;
    Keys& keys;
    Node& effects; // a layer above the popups, for what flies across the screen

    // A size that depends on what the client runs on.
    template <class Value> Value pick(Value phone, Value tablet, Value web) const { return byForm(app.form, phone, tablet, web); }

    static constexpr int NOT_IN_GAME = -1; // in place of a game's id
};
