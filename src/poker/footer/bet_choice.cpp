#include "poker/footer/bet_choice.h"
#include <algorithm>

BetChoice::BetChoice(Player& player)
    : m_player(player)
    , m_bets(player.vpBetMultipliers())
{
    constexpr double Part = 20;
    const double desired = double(player.credits()) / Part;
    m_index = largestWithin(desired);
    if (!isHighest()) {
        const double below = double(m_bets[m_index]), above = double(m_bets[m_index + 1]);
        if (above - desired <= desired - below)
            ++m_index;
    }
    m_log.debug("Desired bet: {des}, default: {def}", {{"des", desired}, {"def", bet()}});

    player.on(AppEvent::PLAYER_CHANGE_BETS, m_lifetime, [this] {
        const auto before = bet();
        m_log.debug("onPlayerBetsChange: {prev}", {{"prev", before}});
        m_bets = m_player.vpBetMultipliers();
        choose(largestWithin(double(before)), Heard::No);
    });
    player.on(AppEvent::PLAYER_SELECT_BET, m_lifetime, [this](std::int64_t amount) {
        if (m_isEnabled)
            set(amount);
    });
    player.on(AppEvent::PLAYER_CHANGE_CREDITS, m_lifetime, [this] {
        if (m_followsCredits)
            fitToBalance();
    });
}

std::int64_t BetChoice::bet() const
{
    return m_bets.empty() ? 0 : m_bets[m_index];
}

std::size_t BetChoice::largestWithin(double amount) const
{
    std::size_t index = 0;
    while (index + 1 < m_bets.size() && double(m_bets[index + 1]) <= amount)
        ++index;
    return index;
}

void BetChoice::choose(std::size_t index, Heard heard)
{
    m_index = index;
    dispatch(CHANGED, heard);
}

void BetChoice::stopFollowingCredits()
{
    m_followsCredits = m_mustFitLater = false;
}

void BetChoice::step(int steps)
{
    stopFollowingCredits();
    const auto last = std::max<std::ptrdiff_t>(1, std::ssize(m_bets)) - 1;
    // The button makes its own sound.
    choose(std::size_t(std::clamp<std::ptrdiff_t>(std::ptrdiff_t(m_index) + steps, 0, last)), Heard::No);
}

void BetChoice::set(std::int64_t amount)
{
    if (amount <= 0)
        return;
    m_log.debug("setBetTo: {amt}, old index: {i}", {{"amt", amount}, {"i", m_index}});
    stopFollowingCredits();
    if (const auto index = largestWithin(double(amount)); index != m_index)
        choose(index, Heard::Yes);
}

void BetChoice::fitToBalance()
{
    m_mustFitLater = !m_isEnabled;
    if (m_mustFitLater)
        return;
    const auto credits = double(m_player.credits());
    m_log.debug("setBetWithinBalance: {bal}", {{"bal", credits}});
    m_followsCredits = !m_bets.empty() && double(m_bets.back()) > credits;
    choose(largestWithin(credits), Heard::No);
}

void BetChoice::setEnabled(bool enabled)
{
    m_isEnabled = enabled;
    if (enabled && m_mustFitLater)
        fitToBalance();
}
