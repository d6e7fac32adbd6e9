#include "practice/game/friends.h"
#include "practice/rules/levels.h"
#include <set>

namespace practice {
namespace {
// The user ids of these people lie below those of everybody who comes later. `identifier` leads to the portrait.
constexpr struct Resident {
    Long user;
    const char *identifier, *name;
    int level, gameLevel;
    Long biggestWin; // in the first game; the ticker tells of Maria's
    bool isOnline;
} RESIDENTS[]{{1, "maria", "Maria", 31, 12, 80'000'00, true}, {2, "tom", "Tom", 18, 23, 24'000'00, true},
    {3, "lee", "Lee", 44, 7, 40'000'00, false}, {4, "sofia", "Sofia", 27, 9, 16'000'00, false},
    {5, "omar", "Omar", 9, 3, 4'000'00, false}, {6, "jana", "Jana", 6, 2, 2'000'00, false},
    {7, "leo", "Leo", 5, 4, 4'000'00, false}, {8, "nina", "Nina", 2, 1, 800'00, false}};
}

Friends::Friends(Casino& casino)
    : m_casino(casino)
{
    Database::Transaction transaction(casino.data);
    for (const auto& resident : RESIDENTS) {
        if (casino.accounts.byUser(resident.user))
            continue;
        Account account;
        account.user = resident.user;
        account.type = Social;
        account.identifier = resident.identifier;
        account.firstName = resident.name;
        casino.data.save(account);
        casino.data.save(PlayerRow{.user = resident.user, .experience = PLAYER_LEVELS.start(resident.level)});
        for (int game = 1; game <= VARIANTS; ++game) {
            // These figures are made up, so that the player cards of these people differ.
            const Long hands = 12 * resident.gameLevel * (12 - game);
            casino.data.save(Standing{.user = resident.user,
                .game = game,
                .experience = GAME_LEVELS.start(resident.gameLevel),
                .isNew = false,
                .hands = hands,
                .won = hands * 6000,
                .biggestWin = resident.biggestWin / game,
                .doubleUpWins = hands / 9});
        }
    }
    transaction.commit();
}

std::vector<Account> Friends::accountsOfFriends(Long user)
{
    const auto account = m_casino.accounts.byUser(user);
    if (!account || account->type != Social)
        return {};
    // Older servers have taken endlessly long names. Nobody can log in with such a name any more, and a list with one would be
    // too long for the clients of all others.
    auto others
        = m_casino.data.all<Account>("type = ? AND user <> ? AND length(CAST(identifier AS BLOB)) <= ? ORDER BY user LIMIT 100",
            Social, user, Accounts::LONGEST_NAME);
    // Clients show only first names and portraits, and most members have the same portrait. Two members with the same first name
    // could not be told apart, so only one of them is listed.
    std::set<std::string> names;
    std::erase_if(others, [&names](const Account& other) { return !names.insert(other.firstName).second; });
    return others;
}

bool Friends::isOnline(Long user)
{
    const auto sessions = m_casino.sessions.of(user);
    return std::any_of(std::begin(RESIDENTS), std::end(RESIDENTS), [user](auto& one) { return one.user == user && one.isOnline; })
        || std::any_of(sessions.begin(), sessions.end(), [](const Session* session) { return session->peer; });
}

std::vector<PlayerRecord> Friends::of(Long user)
{
    std::vector<PlayerRecord> friends;
    for (const auto& other : accountsOfFriends(user)) {
        PlayerRecord record;
        record.userId = other.user;
        record.externalId = other.identifier;
        record.accountTypeId = Social;
        record.playerLevel = PLAYER_LEVELS.levelAt(m_casino.player(other.user).experience);
        record.online = isOnline(other.user);
        record.displayName = other.firstName + (other.lastName.empty() ? "" : " " + other.lastName);
        friends.push_back(std::move(record));
    }
    return friends;
}

std::vector<GameFriend> Friends::inGame(Long user, int game)
{
    std::vector<GameFriend> friends;
    for (const auto& other : accountsOfFriends(user))
        friends.push_back(
            {other.user, isOnline(other.user), GAME_LEVELS.levelAt(m_casino.standing(other.user, game).experience)});
    return friends;
}
}
