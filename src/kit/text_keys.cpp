#include "kit/text_keys.h"
#include "core/app.h"
#include <array>

namespace {
std::string withGame(std::string key, int gameId)
{
    // These are the service's names, with its spelling mistakes.
    static constexpr std::array<std::string_view, 9> Names{"", "BonusPocker", "DeluxeBonusPoker", "DoubleBonusPoker",
        "DoubleDoubleBonusPoker", "DeucesWild", "JokerPoker", "WhiteHotAces", "JacksOrBetter"};
    const auto known = gameId > 0 && gameId < int(Names.size());
    return key.append(Names[known ? std::size_t(gameId) : 0]);
}

std::string byEdition(std::string_view edition, std::string_view vtc, std::string_view kvb)
{
    if (edition == Edition::VTC)
        return std::string(vtc);
    if (edition == Edition::KVB)
        return std::string(kvb);
    return "Casino Unknown:" + std::string(edition); // a key without a text is shown itself
}
}

std::string CasinoMessage::name(std::string_view edition)
{
    return byEdition(edition, VTC, KVB);
}
std::string CasinoMessage::switchTo(std::string_view edition)
{
    return byEdition(edition, SWITCH_TO_VTC, SWITCH_TO_KVB);
}
std::string CasinoMessage::switchToSlots(std::string_view edition)
{
    return byEdition(edition, SWITCH_TO_SLOTS_VTC, SWITCH_TO_SLOTS_KVB);
}
std::string LobbyMessage::gameName(int gameId)
{
    return withGame("GameName.", gameId);
}
std::string GameRulesMessage::rules(int gameId)
{
    return withGame("GameTutorial.", gameId);
}
