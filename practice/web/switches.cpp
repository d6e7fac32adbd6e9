#include "practice/web/switches.h"
#include "messages/casino/events.h"
#include "practice/rules/levels.h"
#include "practice/web/pushes.h"
#include <numeric>

namespace practice {
Json Switches::turn(const std::string& name, const Call& call)
{
    Sessions::Work work(m_casino.sessions);
    auto answer = Json::object();
    if (name == "config") {
        config(call);
    } else if (name == "rest") {
        m_services.push_back({call.text("path"), static_cast<int>(call.number("status")), call.number("delay"),
            static_cast<int>(call.number("times", 1)), call.body.value("carriedOut", false)});
        answer["left"] = std::accumulate(m_services.begin(), m_services.end(), 0,
            [](int times, const SlowOrFailed& service) { return times + service.times; });
    } else if (name == "payment") {
        m_casino.faults.payment = {call.text("status"), static_cast<int>(call.number("times", 1))};
    } else if (name == "login") {
        static const std::map<std::string, Faults::Login> answers{{"refuse", Faults::Login::Refuse},
            {"silent", Faults::Login::Silent}, {"odd", Faults::Login::Odd}, {"unreadable", Faults::Login::Unreadable}};
        const auto found = answers.find(call.text("answer"));
        if (found == answers.end())
            throw CallFailure{400, "There is no such answer."};
        m_casino.faults.login = found->second;
        m_casino.faults.logins = static_cast<int>(call.number("times", 1));
    } else if (name == "link") {
        link(call);
    } else if (name == "reply") {
        reply(call);
    } else if (name == "push") {
        Pushes(m_casino, m_requests)
            .push(user(call), static_cast<int>(call.number("type")), call.body.value("payload", Json::object()));
    } else if (name == "social") {
        answer["shared"] = m_network.change(call);
    } else if (name == "player") {
        answer = player(call);
    } else {
        throw CallFailure{404, "There is no such switch."};
    }
    work.finish();
    return answer;
}

std::optional<Switches::SlowOrFailed> Switches::next(const std::string& path)
{
    for (auto& service : m_services)
        if (service.times > 0 && path.find(service.path) != std::string::npos) {
            --service.times;
            return service;
        }
    return std::nullopt;
}

Long Switches::user(const Call& call)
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

void Switches::link(const Call& call)
{
    for (auto* session : m_casino.sessions.of(user(call)))
        if (session->peer && call.text("do") == "mute")
            session->peer->isMuted = true;
        else if (session->peer)
            m_game.drop(*session->peer);
}

void Switches::reply(const Call& call)
{
    Faults::Reply fault;
    if (call.body.value("code", Json()) != "lost")
        fault.code = static_cast<int>(call.number("code", -1));
    fault.times = static_cast<int>(call.number("times", 1));
    m_casino.faults.replies[static_cast<int>(call.number("type"))] = fault;
}

Json Switches::player(const Call& call)
{
    const Long user_ = user(call);
    auto player = m_casino.player(user_);
    const Long round = m_requests.lobby.roundStart(player);
    player.balance = call.number("balance", player.balance);
    if (call.body.contains("level"))
        player.experience = PLAYER_LEVELS.start(static_cast<int>(call.number("level")));
    player.autoHold = static_cast<int>(call.number("autoHold", player.autoHold));
    player.clockAhead += call.number("forward") * 1000;
    m_casino.data.save(player);
    const auto games = call.body.value("games", Json::object());
    for (const auto& [game, level] : games.items()) {
        auto standing = m_casino.standing(user_, std::stoi(game));
        standing.experience = GAME_LEVELS.start(level.get<int>());
        standing.isNew = false; // somebody who has a level has played the game
        m_casino.data.save(standing);
    }
    if (const auto cards = call.body.find("cards"); cards != call.body.end())
        m_casino.cardsForNextDeal[user_] = cards->get<Shorts>();
    if (const auto isDeveloper = call.body.find("developer"); isDeveloper != call.body.end()) {
        auto account = *m_casino.accounts.byUser(user_);
        account.isDeveloper = isDeveloper->get<bool>();
        m_casino.data.save(account);
    }
    if (call.body.contains("balance")) {
        m_casino.sessions.tellAll(user_, balanceEvent(player));
    }
    for (auto* session : m_casino.sessions.of(user_))
        if (session->peer && call.body.contains("forward"))
            m_requests.lobby.clockMoved(*session, round);
    return {{"balance", player.balance}};
}
}
