#include "platform/local_channel.h"
#include "platform/platform.h"
#include <cstdio>

// Tries in a browser what only the browser's version of the platform does, and writes to the console how it went.
namespace {
class Trial final : public Frames {
public:
    explicit Trial(Platform& platform)
        : m_platform(platform)
        , m_server(*platform.device().launchParameter("server"))
    {
        if (auto* page = platform.hostPage()) {
            tryPage(*page);
            return;
        }
        tryFiles();
        tryHttp();
        tryConnections();
        if (!sendLocally("viewer", "hello"))
            std::puts("no channel");
        platform.window().on(CONTEXT_RESTORED, m_lifetime, [] { std::puts("context restored"); });
        platform.window().loseContext();
        platform.window().setClipboard("text");
        platform.window().on(POINTER, m_lifetime, [this](const PointerEvent& event) {
            if (event.phase == PointerPhase::Began)
                tryFiles();
            std::printf(
                "pointer %d %s at %.0f\n", event.id, event.phase == PointerPhase::Ended ? "ended" : "went on", event.position.x);
        });
    }
    bool advance(double) override { return false; }
    bool isMoving() const override { return false; }
    void draw() override { }

private:
    void tryPage(HostPage& page)
    {
        const auto call = [&page](const char* function, const char* arguments) {
            const auto answer = page.call(function, arguments);
            std::printf("%s: %s\n", function, answer ? answer->c_str() : ("failed, " + answer.error()).c_str());
        };
        page.expose("answer", [&page](const std::string& arguments) {
            std::printf("answer: %s\n", arguments.c_str());
            page.withdraw("answer");
        });
        call("page.sum", "[2,\"\u00e9\"]");
        call("page.later", "[\"answer\"]");
        call("page.bad", "[]");
        call("page.missing", "[]");
        call("alert('no')", "[]");
        auto& window = m_platform.window();
        page.on(
            HostPage::FULL_SCREEN, m_lifetime, [&page] { std::printf("full screen: %s\n", page.fillsScreen() ? "yes" : "no"); });
        window.on(POINTER, m_lifetime, [this, &page](const PointerEvent& event) {
            if (event.phase == PointerPhase::Ended && event.position.x < 100)
                m_platform.device().openAddress(m_server + "good");
            else if (event.phase == PointerPhase::Ended)
                page.fillScreen(!page.fillsScreen());
        });
        window.on(WINDOW_RESIZE, m_lifetime,
            [&window] { std::printf("size: %.0f x %.0f\n", window.size().width, window.size().height); });
        window.on(
            KEY, m_lifetime, [](const KeyEvent& event) { std::printf("key %d %s\n", event.code, event.down ? "down" : "up"); });
        window.on(WHEEL, m_lifetime,
            [](const WheelEvent& event) { std::printf("wheel %.0f, %.0f to the side\n", event.steps, event.sideways); });
    }
    void tryFiles()
    {
        auto& files = m_platform.files();
        const auto before = files.read(Place::Storage, "some/visits").value_or("");
        std::printf(files.write(Place::Storage, "some/visits", before + "I") ? "visit %sI\n" : "not written\n", before.c_str());
    }
    void tryHttp()
    {
        for (const auto* path : {"good", "missing", "cut", "silent", "large", "echo"}) {
            const int patience = path == std::string_view("silent") ? 1 : 30;
            HttpRequest request{m_server + path, "POST", {{"X-Name", "value"}}, "body", patience, patience, 1000};
            m_calls.push_back(m_platform.http().send(request, [path](const HttpResponse& response) {
                const bool named = response.headers.size() > 0;
                std::printf("%s: %d %s%s\n", path, response.status, response.body.c_str(),
                    named == (response.status != 0) ? "" : " headers?");
            }));
        }
        // Dropped at once: this one must never be heard of.
        static_cast<void>(
            m_platform.http().send({m_server + "good"}, [](const HttpResponse&) { std::puts("dropped, but heard"); }));
    }
    void tryConnections()
    {
        const int port = std::atoi(m_server.substr(m_server.rfind(':') + 1).c_str());
        const std::string host = "127.0.0.1";
        for (const auto& address : {ServerAddress{host, port, Encryption::None}, {host, 1, Encryption::None}, {host, port}}) {
            const auto index = m_connections.size();
            m_connections.push_back(m_platform.network().connect(address,
                {[this, index](bool success) {
                     std::printf("connection %zu: %s\n", index, success ? "open" : "refused");
                     m_connections[index]->send("frame");
                 },
                    [](std::string_view bytes) { std::printf("received %.*s\n", static_cast<int>(bytes.size()), bytes.data()); },
                    [] { std::puts("closed"); }}));
        }
    }

    Platform& m_platform;
    std::string m_server;
    Lifetime m_lifetime;
    std::vector<std::unique_ptr<HttpCall>> m_calls;
    std::vector<std::unique_ptr<Connection>> m_connections;
};
}

int main(int count, char** arguments)
{
    static const auto platform = makePlatform({{arguments + 1, arguments + count}});
    static Trial trial(*platform);
    platform->run(trial);
}
