#pragma once
#include "core/app.h"
#include "core/lifetime.h"
#include "core/resources.h"
#include "services/rest/rest_client.h"

// What the player does, by the numbers that the logging service knows.
enum class ClientAction {
    TimedOut = 30, // in a page: the server has closed the link, since the player did nothing
    LoginSubsequent = 40,
    GameLoad = 80,
    GameUnload = 90,
    LobbyEnter = 160,
    LobbyExit = 170,
    StoreOpen = 180,
    StoreClose = 190,
    EarnCoinsOpen = 200,
    EarnCoinsClose = 210,
    PlayerCardOpen = 220,
    PlayerCardClose = 230,
    SoundOn = 240,
    SoundOff = 250,
    HelpOpen = 260,
    HelpClose = 270,
    PaytableOpen = 280,
    PaytableClose = 290,
    ClickCashOut = 380, // in a page
    ClickLobby = 390,
    PreloadSoundOff = 400,
    PreloadSoundOn = 410,
    GameLoadComplete = 420,
    LobbyLoadStart = 450,
    QualityHigh = 460,
    QualityMedium = 470,
    QualityLow = 480,
    FbLobbyShare = 490,
    FbGameShare = 500,
    FbLike = 510,
    CollectAllCoins = 520,
    PickGamePlayed = 540,
    SettingsOpen = 570,
    ChangeLanguage = 590,
    ShareScreenshot1 = 600,
    ShareScreenshot2 = 610,
    PushNotification = 620,
};

class ClientActions {
public:
    ClientActions(RestClient& rest, const AppInfo& app)
        : m_rest(rest)
        , m_app(app)
    {
    }
    // Nothing depends on this, so a call that fails is not repeated.
    void log(ClientAction action, int gameId = Resources::NOT_IN_GAME);

private:
    RestClient& m_rest;
    const AppInfo& m_app;
    Lifetime m_lifetime;
};
