#pragma once
#include "platform/disk_files.h"
#include "platform/frame_step.h"
#include "platform/headless/headless.h"
#include "platform/headless/moved_clock.h"
#include "platform/headless/patient_http.h"
#include "platform/headless/silent_sound.h"
#include "platform/headless/temporary_folder.h"
#include "platform/native/native_font.h"
#include "platform/native/tcp_network.h"
#include "platform/sdl_window.h"
#include <condition_variable>

struct HeadlessFiles final : DiskFiles {
    using DiskFiles::DiskFiles;
    bool keepStorage() override { return isKept; }
    bool isKept = true;
};

// What makeHeadlessPlatform() returns.
class OffscreenPlatform final : public HeadlessPlatform {
public:
    explicit OffscreenPlatform(const HeadlessOptions& options);

    Loop& loop() override { return m_loop; }
    Window& window() override { return m_window; }
    Files& files() override { return m_files; }
    Http& http() override { return m_http; }
    Network& network() override { return m_network; }
    SoundDevice& sound() override { return m_sound; }
    HeadlessDevice& device() override { return m_device; }
    DeviceFont* font() override { return &m_font; }
    HeadlessPage* hostPage() override { return m_isHosted ? &m_page : nullptr; }
    bool run(Frames& frames) override
    {
        setFrames(&frames);
        return false;
    }
    void exit() override { m_ended = true; }
    bool hasEnded() const override { return m_ended; }

    void pass(std::int64_t milliseconds) override;
    bool waitFor(const std::function<bool()>& done, int realMilliseconds) override;
    void setFrames(Frames* frames) override { m_frames = frames; }
    Screenshot picture() override;
    int framesDrawn() const override { return m_framesDrawn; }
    void setStorageKept(bool isKept) override { m_files.isKept = isKept; }

    void press(Point position, int pointer) override;
    void moveTo(Point position, int pointer) override;
    void release(Point position, int pointer) override;
    void key(int code, char32_t character) override;
    void type(const std::string& text) override;
    void back() override;
    void resize(int width, int height) override;
    void setActive(bool active) override;

private:
    void frame(std::int64_t time);
    void touch(Point position, int pointer, Uint32 mouseEvent, Uint32 fingerEvent);

    MovedClock m_clock;
    Loop m_loop{m_clock};
    std::mutex m_mutex; // guards m_posted
    std::condition_variable m_wake; // outlives the network, whose thread wakes the loop
    bool m_posted = false;
    TemporaryFolder m_temporary;
    HeadlessFiles m_files;
    SdlWindow m_window;
    PatientHttp m_http{m_loop};
    TcpNetwork m_network{m_loop};
    SilentSound m_sound;
    HeadlessDevice m_device;
    NativeFont m_font;
    HeadlessPage m_page;
    const bool m_isHosted = m_device.launchParameter("hosted").has_value();
    FrameStep m_step{m_loop, m_window};
    Lifetime m_lifetime;
    Frames* m_frames = nullptr;
    int m_framesDrawn = 0;
    bool m_ended = false;
};
