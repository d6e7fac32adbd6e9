#include "testing/practice_world.h"
#include "core/text.h"
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <sstream>
#include <unistd.h>

World::World()
{
    const auto process = static_cast<unsigned>(getpid());
    const auto address = fmt::format("127.{}.{}.2", 1 + (process >> 8) % 250, process & 255);
    settings.web = {address, 0};
    settings.game = {address, 9899};
    settings.dataFile = folder.path / "server";
    settings.hasSwitches = true;
    settings.seed = 1;
    restartServer();

    // What is packaged, but with the address of this server.
    const auto packages = std::filesystem::absolute("build/package");
    std::filesystem::create_directories(folder.path / "package");
    for (const auto* name : {"assets", "fonts"})
        std::filesystem::create_directory_symlink(packages / name, folder.path / "package" / name);
    std::stringstream packaged;
    packaged << std::ifstream("data/package/config/game-config.xml").rdbuf();
    const auto root = fmt::format("http://{}:{}/", server->web().host, server->web().port);
    std::filesystem::create_directories(folder.path / "package/config");
    std::ofstream(folder.path / "package/config/game-config.xml") << replaceAll(packaged.str(), "http://127.0.0.1:8080/", root);
}

void World::restartServer()
{
    server.reset();
    server = std::make_unique<practice::PracticeServer>(settings, clock);
    settings.web = server->web();
    server->start();
}

void World::moveClock(std::int64_t milliseconds)
{
    clock.time += milliseconds;
    server->clockMoved();
}
