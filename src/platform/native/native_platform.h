#pragma once
#include "platform/disk_files.h"
#include "platform/frame_step.h"
#include "platform/native/curl_http.h"
#include "platform/native/native_device.h"
#include "platform/native/native_font.h"
#include "platform/native/native_window.h"
#include "platform/native/tcp_network.h"
#include "platform/sdl_sound.h"
#include "platform/system_clock.h"
#include <atomic>

class NativePlatform final : public Platform {
public:
    explicit NativePlatform(const LaunchOptions& options);

    Loop& loop() override { return m_loop; }
    Window& window() override { return m_window; }
    Files& files() override { return m_files; }
    Http& http() override { return m_http; }
    Network& network() override { return m_network; }
    SoundDevice& sound() override { return m_sound; }
    Device& device() override { return m_device; }
    DeviceFont* font() override { return &m_font; }
    bool run(Frames& frames) override;
    void exit() override { m_ended = true; }

private:
    struct Video {
        Video();
        ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); } // SDL counts these calls, so a test may have several platforms
    };
    void handleInput(int milliseconds); // waits at most so long for the first event
    void wake();

    Video m_video;
    SystemClock m_clock;
    Loop m_loop{m_clock};
    std::atomic<bool> m_woken = false; // outlives the network, whose thread wakes the loop
    DiskFiles m_files;
    NativeWindow m_window;
    CurlHttp m_http{m_loop};
    TcpNetwork m_network{m_loop};
    SdlSound m_sound;
    NativeDevice m_device;
    NativeFont m_font;
    FrameStep m_step{m_loop, m_window};
    Lifetime m_lifetime;
    bool m_ended = false;
};
