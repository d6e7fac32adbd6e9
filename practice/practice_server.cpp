#include "practice/practice_server.h"
#include "practice/rooms.h"
#include <filesystem>
#include <future>

namespace practice {
namespace {
const ServerSettings& withFolder(const ServerSettings& settings) // of the data file: it is made if there is none
{
    if (const auto folder = std::filesystem::path(settings.dataFile).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder);
    return settings;
}
}

PracticeServer::PracticeServer(const ServerSettings& settings, const Clock& clock)
    : m_rooms(std::make_unique<Rooms>(withFolder(settings), clock))
{
    auto& rooms = *m_rooms;
    if (!settings.certificate.empty())
        rooms.network.encryptWith(settings.certificate);
    m_game = {settings.game.host, rooms.network.listenForGames(settings.game, rooms.game)};
    m_web = {settings.web.host, rooms.network.listenForWeb(settings.web, [&rooms](IncomingRequest request, WebAnswer answer) {
                 rooms.web.handle(std::move(request), std::move(answer));
             })};
    rooms.web.setAddresses(m_web, m_game);
}

PracticeServer::~PracticeServer()
{
    stop();
    if (m_thread.joinable())
        m_thread.join();
}

void PracticeServer::run()
{
    m_rooms->network.run();
}
void PracticeServer::stop()
{
    m_rooms->network.stop();
}
void PracticeServer::start()
{
    m_thread = std::thread([this] { run(); });
}

void PracticeServer::clockMoved()
{
    // What is due runs after what was posted, so the second answer comes when it is done.
    for (int i = 0; i < 2; ++i) {
        std::promise<void> done;
        m_rooms->loop.post([&done] { done.set_value(); });
        done.get_future().wait();
    }
}
}
