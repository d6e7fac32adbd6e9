#pragma once
#include "platform/headless/headless.h"
#include <set>

// A phone on a train: the test decides what becomes of each thing that it sends. It knows whether an answer is still to come, so
// that the phone's clock need not run on while a busy machine takes its time.
class PoorReception final : public Platform, Http, Network, SoundDevice {
public:
    enum class Fault {
        None,
        NoReception,
        Refused, // by a service that is out of order, or a game server that hangs up
        LostAnswer,
    };
    explicit PoorReception(HeadlessPlatform& phone)
        : m_phone(phone)
    {
    }
    std::function<Fault()> next = [] { return Fault::None; }; // for each call to an account's services, and each frame
    bool awaitsAnswer() const { return !m_awaited.empty(); }
    void cut(); // the link to the game server
    bool hasLeft = false; // the app, by its own button

    Loop& loop() override { return m_phone.loop(); }
    Window& window() override { return m_phone.window(); }
    Files& files() override { return m_phone.files(); }
    Http& http() override { return *this; }
    Network& network() override { return *this; }
    SoundDevice& sound() override { return *this; }
    Device& device() override { return m_phone.device(); }
    bool run(Frames& frames) override { return m_phone.run(frames); }
    void exit() override { hasLeft = true; }

private:
    class Call;
    class Line;
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override;
    std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) override;

    bool start(Source) override { return false; } // it takes most of the time, and nobody listens
    void stop() override { }

    HeadlessPlatform& m_phone;
    std::set<const void*> m_awaited; // calls and lines
    Line* m_line = nullptr; // the latest
};
