#include "practice/game/casino.h"
#include "practice/game/refusal.h"

namespace practice {
PlayerRow Casino::player(Long user)
{
    if (auto found = data.one<PlayerRow>("user = ?", user))
        return std::move(*found);
    throw Refusal{ServerError::UserNotFound};
}

Standing Casino::standing(Long user, int game)
{
    if (auto found = data.one<Standing>("user = ? AND game = ?", user, game))
        return *found;
    return {user, game};
}

std::vector<Standing> Casino::standings(Long user)
{
    std::vector<Standing> all;
    for (int game = 1; game <= VARIANTS; ++game)
        all.push_back(standing(user, game));
    return all;
}

void Casino::requireDeveloper(Long user, int refusal)
{
    if (!accounts.isDeveloper(user))
        throw Refusal{refusal};
}
}
