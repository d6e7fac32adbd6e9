#include "practice/switches/switches.h"
#include "practice/game/progress.h"
#include "practice/game/themes.h"
#include "practice/rules/levels.h"
#include <numeric>

namespace practice {
namespace {
int timesOf(const Call& call)
{
    return static_cast<int>(call.number("times", 1));
}
}

Json Switches::turn(const std::string& name, const Call& call)
{
    Sessions::Transaction transaction(m_casino.sessions);
    auto answer = Json::object();
    if (name == "config")
        config(call);
    else if (name == "rest")
        answer["left"] = rest(call);
    else if (name == "payment")
        m_casino.faults.payment = {call.text("status"), timesOf(call)};
    else if (name == "cash")
        m_casino.faults.cashDelay = call.number("delay");
    else if (name == "login")
        login(call);
    else if (name == "link")
        link(call);
    else if (name == "reply")
        reply(call);
    else if (name == "gift")
        gift(call);
    else if (name == "levelUp")
        levelUp(call);
    else if (name == "social")
        answer["shared"] = m_network.change(call);
    else if (name == "player")
        answer = player(call);
    else
        throw CallFailure{404, "There is no such switch."};
    transaction.commit();
    return answer;
}

Long Switches::playerOf(const Call& call)
{
    const Long user = call.number("player");
    if (!m_casino.accounts.byUser(user))
        throw CallFailure{404, "There is no such player."};
    return user;
}

void Switches::config(const Call& call)
{
    const auto& body = call.body;
    const auto until = [this](bool isOn) { return isOn ? Campaign::midnight(m_casino.loop.clock()) : 0; };
    m_campaign.isAvailable = body.value("available", m_campaign.isAvailable);
    m_campaign.hasPackages = body.value("packages", m_campaign.hasPackages);
    m_campaign.hasUnknownItems = body.value("odd", m_campaign.hasUnknownItems);
    m_campaign.minimumVersion = body.value("minimumVersion", m_campaign.minimumVersion);
    if (body.contains("sale"))
        m_campaign.saleUntil = until(body["sale"].get<bool>());
    if (const auto banner = body.find("banner"); banner != body.end()) {
        m_campaign.banner = *banner == "double" ? Campaign::Banner::Double : Campaign::Banner::Sale;
        m_campaign.bannerUntil = until(*banner != false); // both true and "double" switch it on
    }
    m_campaign.brokenConfiguration = body.value("broken", m_campaign.brokenConfiguration);
}

int Switches::rest(const Call& call)
{
    auto& services = m_casino.faults.services;
    services.push_back({call.text("path"), static_cast<int>(call.number("status")), call.number("delay"), timesOf(call),
        call.body.value("carriedOut", false)});
    return std::accumulate(
        services.begin(), services.end(), 0, [](int times, const Faults::Service& service) { return times + service.times; });
}

void Switches::login(const Call& call)
{
    const auto answer = call.text("answer");
    if (answer != "refuse" && answer != "silent")
        throw CallFailure{400, "There is no such answer."};
    m_casino.faults.login = answer == "refuse" ? Faults::Login::Refuse : Faults::Login::Silent;
    m_casino.faults.logins = timesOf(call);
}

void Switches::link(const Call& call)
{
    for (auto* session : m_casino.sessions.of(playerOf(call)))
        if (session->peer && call.text("do") == "mute")
            session->peer->isMuted = true;
        else if (session->peer)
            m_game.drop(*session->peer);
}

void Switches::reply(const Call& call)
{
    const bool isLost = call.body.value("code", Json()) == "lost";
    m_casino.faults.replies[static_cast<int>(call.number("type"))]
        = {isLost, isLost ? 0 : static_cast<int>(call.number("code", -1)), timesOf(call)};
}

void Switches::gift(const Call& call)
{
    NoticeRow notice;
    notice.user = playerOf(call);
    notice.type = call.body.value("isPurchase", false) ? Notices::Purchase : Notices::Reward;
    notice.source = static_cast<int>(call.number("source", notice.source));
    notice.credits = call.number("credits", notice.credits);
    notice.friendUser = call.number("friend", notice.friendUser);
    notice.theme = static_cast<int>(call.number("theme", notice.theme));
    notice.themeChoices = static_cast<int>(call.number("themeChoices", notice.themeChoices));
    const auto sessions = m_casino.sessions.of(notice.user);
    m_requests.notices.give(std::move(notice), sessions.empty() ? "" : sessions.front()->id);
}

// As if a lost hand had just brought the missing points.
void Switches::levelUp(const Call& call)
{
    auto player = m_casino.player(playerOf(call));
    auto standing = m_casino.standing(player.user, static_cast<int>(call.number("game", 1)));
    const auto missing = [](const LevelScale& levels, Long points) { return levels.start(levels.levelAt(points) + 1) - points; };
    const bool isForGame = call.body.contains("game");
    const Progress progress(player, standing, isForGame ? 0 : missing(PLAYER_LEVELS, player.experience),
        isForGame ? missing(GAME_LEVELS, standing.experience) : 0);
    m_casino.data.save(player);
    m_casino.data.save(standing);
    for (auto* session : m_casino.sessions.of(player.user))
        progress.tell(m_casino.sessions, *session);
}

Json Switches::player(const Call& call)
{
    const auto& wishes = call.body;
    auto player = m_casino.player(playerOf(call));
    const Long roundBefore = m_requests.lobby.roundStart(player);
    const Long missing = call.number("missing"); // points to the levels
    player.balance = call.number("balance", player.balance);
    if (wishes.contains("level"))
        player.experience = PLAYER_LEVELS.start(static_cast<int>(call.number("level"))) - missing;
    player.autoHold = static_cast<int>(call.number("autoHold", player.autoHold));
    player.clockAhead += call.number("forward") * 1000;
    if (const int theme = static_cast<int>(call.number("theme", -1)); theme >= 0 && !owns(player, theme)) {
        player.themes.push_back(static_cast<Byte>(theme));
        m_casino.sessions.tellAll(player.user, VpSkinUnlockedEvent{theme});
    }
    m_casino.data.save(player);
    const auto games = wishes.value("games", Json::object());
    for (const auto& [game, level] : games.items()) {
        auto standing = m_casino.standing(player.user, std::stoi(game));
        standing.experience = GAME_LEVELS.start(level.get<int>()) - missing;
        standing.isNew = false; // somebody who has a level has played the game
        m_casino.data.save(standing);
    }
    if (wishes.contains("cards"))
        m_casino.cardsForNextDeal[player.user] = wishes["cards"].get<Shorts>();
    if (wishes.contains("developer")) {
        auto account = *m_casino.accounts.byUser(player.user);
        account.isDeveloper = wishes["developer"].get<bool>();
        m_casino.data.save(account);
    }
    if (wishes.contains("balance"))
        m_casino.sessions.tellAll(player.user, balanceEvent(player));
    if (wishes.contains("forward"))
        for (auto* session : m_casino.sessions.of(player.user))
            if (session->peer)
                m_requests.lobby.clockMoved(*session, roundBefore);
    return {{"balance", player.balance}};
}
}
