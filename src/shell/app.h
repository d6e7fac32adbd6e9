#pragma once
#include "display/renderer.h"
#include "popups/rating_prompt.h"
#include "services/logs/log_viewer.h"
#include "shell/login.h"
#include "shell/page_stage.h"
#include "shell/start_up.h"

class MainScreen;

// The game, from its first frame to its last.
class App final : public Frames {
public:
    explicit App(Platform& platform);
    ~App() override;
    bool advance(double seconds) override { return m_stage.advance(seconds); }
    bool isMoving() const override { return m_stage.isMoving(); }
    void draw() override { m_stage.draw(); }

    Services& services() { return m_services; }

private:
    void sleepInBackground();
    void followPixels();
    void started(); // art and texts are there, and the player can log in
    void registerForPush();
    void showMainScreen();

    Lifetime m_lifetime;
    std::unique_ptr<LogViewer> m_logViewer; // for "--soslog=HOST:PORT"; stands before everything that logs
    Renderer m_renderer;
    Stage m_stage;
    Services m_services;
    std::optional<PageStage> m_pageStage;
    Login m_login{m_services};
    Opened<MainScreen> m_mainScreen; // the screen of the player who is logged in
    std::optional<StartUp> m_startUp;
    std::optional<RatingPrompt> m_ratingPrompt;
};
