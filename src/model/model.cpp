#include "model/model.h"

Model::Model(Loop& loop)
    : player(loop)
{
}

Model::~Model() = default;

KnownPlayer* Model::friendById(std::int64_t userId)
{
    for (auto& known : friends)
        if (known.userId == userId)
            return &known;
    return nullptr;
}

Tournament* Model::tournamentById(std::string_view id)
{
    for (auto& tournament : tournaments)
        if (tournament.tournamentId == id)
            return &tournament;
    return nullptr;
}
