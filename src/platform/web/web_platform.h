#pragma once
#include "platform/frame_step.h"
#include "platform/system_clock.h"
#include "platform/web/web_device.h"
#include "platform/web/web_files.h"
#include "platform/web/web_font.h"
#include "platform/web/web_host_page.h"
#include "platform/web/web_http.h"
#include "platform/web/web_network.h"
#include "platform/web/web_sound.h"
#include "platform/web/web_window.h"

// The browser owns the loop. The game asks the browser for a frame when something moves, has arrived or is due.
class WebPlatform final : public Platform {
public:
    explicit WebPlatform(const LaunchOptions& options);

    Loop& loop() override { return m_loop; }
    Window& window() override { return m_window; }
    Files& files() override { return m_files; }
    Http& http() override { return m_http; }
    Network& network() override { return m_network; }
    SoundDevice& sound() override { return m_sound; }
    Device& device() override { return m_device; }
    DeviceFont* font() override { return &m_font; }
    HostPage* hostPage() override { return m_hostPage ? &*m_hostPage : nullptr; }
    bool run(Frames& frames) override;
    bool canExit() const override { return false; }
    void exit() override { }

private:
    void wake();
    void askForFrame();
    void sleep(std::int64_t milliseconds);
    void handleInput();
    void frame();

    Lifetime m_lifetime;
    SystemClock m_clock;
    Loop m_loop{m_clock};
    WebFiles m_files;
    WebWindow m_window;
    WebHttp m_http{m_loop};
    WebNetwork m_network{m_loop};
    WebSound m_sound;
    WebDevice m_device;
    WebFont m_font;
    std::optional<WebHostPage> m_hostPage; // "--hosted"
    FrameStep m_step{m_loop, m_window};
    Frames* m_frames = nullptr;
    bool m_turnAsked = false, m_frameAsked = false, m_hasShownFirst = false;
    long m_alarm = 0; // 0: none is set
};
