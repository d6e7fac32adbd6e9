#pragma once
#include "platform/headless/headless.h"
#include "practice/server_parts.h"

// A phone on a train, and beside it the practice server. The test decides what happens to each thing that the phone sends.
// There are neither threads nor sockets between the two, so everything happens at the same moment in each run.
class PoorReception final : public Platform, Http, Network, SoundDevice {
public:
    enum class Fault { // in some tests chance chooses one of the first six by its number
        None,
        NoReception,
        Refused, // by a service that is out of order, or a game server that hangs up
        LateAnswer,
        LostAnswer,
        EmptyAnswer, // of somebody on the way, such as a hotel's network
        RefusedForNow, // by a service that refuses a correct request for the moment
        BlockedByNetwork, // by a network that lets nothing through, and answers with a web page of its own
    };
    PoorReception(HeadlessPlatform& phone, std::optional<practice::ServerParts>& server)
        : m_phone(phone)
        , m_server(server)
    {
    }
    // Says what happens to a call to this address, or, without an address, to a message for the game server. Art always comes.
    std::function<Fault(const std::string& address)> next = [](const auto&) { return Fault::None; };
    // Hears each call that is not for art, whatever happens to it.
    std::function<void(const HttpRequest&)> overhear = [](const HttpRequest&) {};
    void cut(); // cuts the link to the game server
    bool hasLeft = false; // the player has left the app by its own button

    Loop& loop() override { return m_phone.loop(); }
    Window& window() override { return m_phone.window(); }
    Files& files() override { return m_phone.files(); }
    Http& http() override { return *this; }
    Network& network() override { return *this; }
    SoundDevice& sound() override { return *this; }
    Device& device() override { return m_phone.device(); }
    HostPage* hostPage() override { return m_phone.hostPage(); }
    unsigned threads() const override { return 0; } // so that work is always done by the same moment
    bool run(Frames& frames) override { return m_phone.run(frames); }
    void exit() override { hasLeft = true; }

private:
    class Call;
    class Line;
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override;
    std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) override;
    HttpResponse answerTo(HttpRequest request);

    bool start(Source) override { return false; } // sound takes most of the time, and nobody listens
    void stop() override { }

    HeadlessPlatform& m_phone;
    std::optional<practice::ServerParts>& m_server;
    Line* m_line = nullptr; // the latest
};
