#pragma once

class Activation;
struct AppInfo;
class ClientActions;
class Config;
class Console;
class Identity;
class Languages;
class Platform;
class RestClient;
class Settings;
class Stage;
class Texts;

// What the whole client shares. `main` makes each once and they last as long as the app; a screen is given this and what
// it shows. Whoever builds another service for all adds it here.
struct Resources {
    Platform& platform;
    const AppInfo& app;
    Console& console;
    Settings& settings;
    Config& config;
    const Languages& languages;
    Texts& texts;
    RestClient& rest;
    Identity& identity;
    ClientActions& actions;
    Activation& activation;
    Stage& stage;

    static constexpr int NOT_IN_GAME = -1;
    int gameId = NOT_IN_GAME; // of the game that is open or being opened
};
