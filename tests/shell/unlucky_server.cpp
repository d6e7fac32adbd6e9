#include "shell/unlucky_server.h"
#include "messages/casino/requests.h"
#include "messages/poker/messages.h"
#include "practice/secrets.h"
#include "testing/practice_world.h"
#include <filesystem>
#include <nlohmann/json.hpp>

UnluckyServer::UnluckyServer()
{
    restart();
}

void UnluckyServer::restart()
{
    practice::ServerSettings settings;
    settings.dataFile = m_folder.path / "server";
    settings.hasSwitches = true;
    settings.passwordCost = 2; // the lowest
    settings.seed = 1;
    settings.isLiteral = BothManners::isLiteral;
    parts.reset();
    parts.emplace(settings, clock);
}

void UnluckyServer::loseData()
{
    parts.reset();
    for (const auto* end : {"", "-wal", "-shm", "-journal"})
        std::filesystem::remove((m_folder.path / "server").string() + end);
    restart();
}

void UnluckyServer::heal()
{
    parts->casino.faults.replies.clear();
    configure({{"available", true}, {"minimumVersion", "1.0.0"}});
}

void UnluckyServer::turnSwitch(const std::string& name, const Json& body)
{
    parts->web.handle({.method = "POST", .path = "/practice/" + name, .body = body.dump()}, [](const auto&) {});
}

void UnluckyServer::configure(const Json& body)
{
    turnSwitch("config", body);
}

void UnluckyServer::loseReply(int choice)
{
    constexpr int Types[REPLIES]{RedeemRewardRequest::MESSAGE_TYPE.id, HarvestLobbyCreditsRequest::MESSAGE_TYPE.id,
        PlayerCardRequest::MESSAGE_TYPE.id, VPInitRequest::MESSAGE_TYPE.id, VPDealRequest::MESSAGE_TYPE.id};
    turnSwitch("reply", {{"type", Types[choice]}, {"code", "lost"}});
}

void UnluckyServer::giveTo(std::int64_t userId, int choice)
{
    static const std::pair<std::string, Json> Gifts[GIFTS]{{"gift", {{"credits", 50000}}},
        {"gift", {{"credits", 50000}, {"friend", 7}}}, {"gift", {{"theme", 2}}}, {"gift", {{"themeChoices", 2}}},
        {"gift", {{"themeChoices", 1}, {"source", 1}}}, {"levelUp", {{"game", 1}}}, {"levelUp", Json::object()}};
    auto [name, gift] = Gifts[choice];
    gift["player"] = userId;
    turnSwitch(name, gift);
}

std::set<std::string> UnluckyServer::openHands(std::int64_t userId)
{
    std::set<std::string> hands;
    for (auto& hand : parts->casino.data.all<practice::PlayedHand>("user = ? AND closedAt = 0", userId))
        hands.insert(std::move(hand.id));
    return hands;
}

std::string UnluckyServer::emailOf(std::int64_t userId)
{
    const auto account = parts->casino.accounts.byUser(userId);
    return account ? account->identifier : "";
}

std::int64_t UnluckyServer::userOf(const std::string& email, const std::string& password)
{
    const auto account = parts->casino.accounts.byIdentifier(practice::Branded, email);
    return account && practice::isPassword(password, account->password, parts->settings.passwordCost) ? account->user : -1;
}

void UnluckyServer::changePassword(const std::string& email, const std::string& password)
{
    auto account = *parts->casino.accounts.byIdentifier(practice::Branded, email);
    account.password = practice::hashOfPassword(password, parts->settings.passwordCost);
    parts->casino.data.save(account);
}

bool UnluckyServer::signUp(std::int64_t guest, const std::string& email, const std::string& password)
{
    auto account = *parts->casino.accounts.byUser(guest);
    if (parts->casino.accounts.byIdentifier(practice::Branded, email))
        return false;
    account.isGuest = false;
    account.identifier = email;
    account.password = practice::hashOfPassword(password, parts->settings.passwordCost);
    parts->casino.data.save(account);
    return true;
}
