#include "practice/practice_server.h"
#include "practice/server_parts.h"
#include <filesystem>
#include <future>

namespace practice {
namespace {
const ServerSettings& withFolder(const ServerSettings& settings) // makes the folder of the data file if there is none
{
    if (const auto folder = std::filesystem::path(settings.dataFile).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder);
    return settings;
}
}

PracticeServer::PracticeServer(const ServerSettings& settings, const Clock& clock)
    : m_parts(std::make_unique<ServerParts>(withFolder(settings), clock))
{
    auto& parts = *m_parts;
    if (!settings.certificate.empty())
        parts.network.encryptWith(settings.certificate);
    m_game = {settings.game.host, parts.network.listenForGames(settings.game, parts.game)};
    m_web = {settings.web.host, parts.network.listenForWeb(settings.web, [&parts](IncomingRequest request, WebAnswer answer) {
                 parts.web.handle(std::move(request), std::move(answer));
             })};
    parts.web.setAddresses(m_web, m_game);
}

PracticeServer::~PracticeServer()
{
    stop();
    if (m_thread.joinable())
        m_thread.join();
}

void PracticeServer::run()
{
    m_parts->network.run();
}
void PracticeServer::stop()
{
    m_parts->network.stop();
}
void PracticeServer::start()
{
    m_thread = std::thread([this] { run(); });
}

void PracticeServer::clockMoved()
{
    // Timers that are due run after what was posted. So the second answer comes when they have run.
    for (int i = 0; i < 2; ++i) {
        std::promise<void> done;
        m_parts->loop.post([&done] { done.set_value(); });
        done.get_future().wait();
    }
}
}
