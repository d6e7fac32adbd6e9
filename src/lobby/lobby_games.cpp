#include "lobby/lobby_games.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/screens.h"
#include "kit/text_keys.h"
#include "link/transaction_handler.h"
#include "model/levels.h"
#include "model/model.h"
#include "model/preprocessor.h"
#include "services/settings.h"
#include <algorithm>
#include <tuple>

namespace {
LobbyGames::Order wantedOrder(const Settings& settings)
{
    constexpr int Orders = 2; // an older version may have kept a higher number
    return settings.number(Setting::SORTING_METHOD) % Orders == 0 ? LobbyGames::Order::ByLevel : LobbyGames::Order::ByName;
}
}

LobbyGames::LobbyGames(Resources& resources)
    : m_resources(resources)
    , m_order(wantedOrder(resources.settings))
{
    constexpr int Count = 8;
    for (int id = 1; id <= Count; ++id)
        m_games.push_back({id, resources.texts.get(LobbyMessage::gameName(id))});
    sort();
    listen();
}

void LobbyGames::listen()
{
    auto& server = m_resources.server;
    auto& player = m_resources.model.player;
    m_resources.screens.on(Screens::SORT_CHANGE, m_lifetime, [this] {
        m_order = wantedOrder(m_resources.settings);
        sort();
    });
    const auto change = [this] { dispatch(CHANGED); };
    const auto changeLevel = [this] {
        dispatch(CHANGED);
        sortIfByLevel();
    };
    server.on(RECEIVED<VPGameNotNewEvent>, m_lifetime, change); // the order waits until the game's first hand has ended
    server.on(RECEIVED<GameLevelUpEvent>, m_lifetime, changeLevel);
    // The order also follows the progress towards the next level. The lobby does not show that progress, so only the order
    // changes.
    server.on(RECEIVED<PlayerUpdatedEvent>, m_lifetime, [this](const PlayerUpdatedEvent& event) {
        if (event.gameId >= 0 && event.gameExperience >= 0) // below zero: the event tells of no game
            sortIfByLevel();
    });
    player.on(AppEvent::PLAYER_INCOMPLETE_GAMES, m_lifetime, [this] {
        dispatch(CHANGED);
        forgetOldHolds();
    });
    player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, changeLevel);
}

void LobbyGames::setOrder(Order order)
{
    m_order = order;
    m_resources.settings.set(Setting::SORTING_METHOD, int(order));
    sort();
}

void LobbyGames::sortIfByLevel()
{
    if (m_order == Order::ByLevel)
        sort();
}

// By level, the highest comes first and new games last. Equal games are sorted by their names.
void LobbyGames::sort()
{
    struct Place {
        bool isNew;
        double level;
        std::string name;
        int id;
        auto key() const { return std::tie(isNew, level, name, id); }
    };
    std::vector<std::pair<Place, LobbyGame>> places;
    for (const auto& game : m_games) {
        Place place{false, 0, upperCase(game.name, BRAND_LETTERS), game.id};
        const auto* known = m_resources.model.catalogue.byId(game.id);
        if (m_order == Order::ByLevel && known && known->playerContext) {
            place.isNew = known->playerContext->isNew;
            place.level = place.isNew ? 0 : -levelOf(*known->playerContext);
        }
        places.emplace_back(std::move(place), game);
    }
    std::sort(places.begin(), places.end(), [](const auto& a, const auto& b) { return a.first.key() < b.first.key(); });
    bool moved = false;
    for (std::size_t i = 0; i < places.size(); ++i) {
        moved = moved || m_games[i].id != places[i].second.id;
        m_games[i] = std::move(places[i].second);
    }
    if (moved)
        dispatch(SORTED);
}

// The table saves which cards were held in each unfinished hand. A hand that the server does not list may be over, but another
// window may also play it, or it comes back soon after a restart. So the saved cards are forgotten only when there are many.
void LobbyGames::forgetOldHolds()
{
    constexpr std::size_t Many = 20;
    const auto& catalogue = m_resources.model.catalogue;
    if (!catalogue.areHandsListed())
        return;
    auto old = m_resources.settings.parts(Setting::POKER_HELD);
    std::erase_if(old, [&](const std::string& hand) {
        const auto& games = catalogue.games();
        return std::any_of(games.begin(), games.end(), [&](const auto& game) { return game->incompleteById(hand); });
    });
    if (old.size() < Many)
        return;
    m_log.info("Clearing saved held cards of {count} old game instances", {{"count", old.size()}});
    m_resources.settings.removeParts(Setting::POKER_HELD, old);
}
