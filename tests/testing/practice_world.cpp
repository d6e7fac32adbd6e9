#include "testing/practice_world.h"
#include "core/text.h"
#include <arpa/inet.h>
#include <doctest/doctest.h>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <sys/socket.h>
#include <unistd.h>

int connectedSocket(const practice::Address& address)
{
    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in name{};
    name.sin_family = AF_INET;
    name.sin_port = htons(static_cast<std::uint16_t>(address.port));
    inet_pton(AF_INET, address.host.c_str(), &name.sin_addr);
    REQUIRE(::connect(socket, reinterpret_cast<const sockaddr*>(&name), sizeof name) == 0);
    return socket;
}

BothManners::BothManners()
{
    SUBCASE("with a kind server") { }
    SUBCASE("with a literal server")
    {
        isLiteral = true;
    }
}

World::World()
{
    const auto process = static_cast<unsigned>(getpid());
    const auto address = fmt::format("127.{}.{}.2", 1 + (process >> 8) % 250, process & 255);
    settings.web = {address, 0};
    settings.game = {address, 9899};
    settings.dataFile = folder.path / "server";
    settings.hasSwitches = true;
    settings.passwordCost = 2; // the lowest
    settings.seed = 1;
    settings.isLiteral = BothManners::isLiteral;
    restartServer();

    // Makes a package like the real one, but with the address of this server.
    const auto packages = std::filesystem::absolute("build/package");
    std::filesystem::create_directories(folder.path / "package");
    for (const auto* name : {"assets", "fonts", "texts"})
        std::filesystem::create_directory_symlink(packages / name, folder.path / "package" / name);
    std::stringstream packaged;
    packaged << std::ifstream("data/package/config/game-config.xml").rdbuf();
    const auto root = fmt::format("http://{}:{}/", settings.web.host, settings.web.port);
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

std::pair<int, std::string> World::call(const std::string& method, const std::string& path, const std::string& body,
    const std::string& token, const std::string& type)
{
    // A PUT travels as a POST that names it in a header, as the game sends it.
    const std::string query = (path.find('?') == std::string::npos ? "?" : "&")
        + ("X_ApplicationToken=" + (token.empty() ? settings.staticToken : token));
    const std::string request = (method == "PUT" ? "POST" : method) + " " + path + query
        + " HTTP/1.1\r\nHost: localhost:" + std::to_string(settings.web.port) + "\r\nConnection: close\r\n"
        + (method == "PUT" ? "X-HTTP-Method-Override: PUT\r\n" : "") + "Content-Type: " + type
        + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    const int socket = connectedSocket(settings.web);
    REQUIRE(::send(socket, request.data(), request.size(), 0) == static_cast<ssize_t>(request.size()));
    std::string answer;
    char piece[4096];
    for (ssize_t size = 0; (size = recv(socket, piece, sizeof piece, 0)) > 0;)
        answer.append(piece, static_cast<std::size_t>(size));
    close(socket);
    const auto status = std::string_view("HTTP/1.1 ").size(); // where it begins
    return {std::stoi(answer.substr(status, 3)), answer.substr(answer.find("\r\n\r\n") + 4)};
}

Json World::turnSwitch(const std::string& name, const Json& body)
{
    const auto [status, answer] = call("POST", "/practice/" + name, body.dump());
    REQUIRE(status == 200);
    return Json::parse(answer);
}

bool World::hasNoFaultLeft()
{
    return turnSwitch("rest", {{"times", 0}})["left"] == 0; // 0: asks for no further fault
}

Json World::setPlayer(std::int64_t user, Json body)
{
    body["player"] = user;
    return turnSwitch("player", body);
}

void World::give(std::int64_t user, Json gift)
{
    gift["player"] = user;
    turnSwitch("gift", gift);
}
