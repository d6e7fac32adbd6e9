#pragma once
#include "display/node.h"
#include "poker/table_look.h"
#include <array>

class Cell;

// The frame of the classic paytable, with a column for each of three bets. The column of the present bet is lit. A tap on
// another column raises PLAYER_SELECT_BET on the player, with the bet of that column.
class BetColumns final : public Node {
public:
    static constexpr int COUNT = 3;
    BetColumns(const TableLook& look, Size size)
        : m_look(look)
        , m_size(size)
    {
    }
    void setBet(std::int64_t bet);
    const std::array<std::int64_t, COUNT>& bets() const { return m_bets; } // from the left

    static float columnWidth(const Resources& resources);

private:
    void build() override;

    const TableLook& m_look;
    Size m_size;
    std::array<std::int64_t, COUNT> m_bets{};
    std::array<Cell*, COUNT> m_columns{};
};
