#pragma once
#include "display/particles.h"
#include "poker/table_look.h"

// Two particle effects that burst or glow together: soft balls, and thin stars.
class Sparks final : public Node {
public:
    Sparks(const TableLook& look, std::string_view balls, std::string_view stars, int number = 0) // names of effects
        : m_look(look)
        , m_names{std::string(balls), std::string(stars)}
        , m_number(number)
    {
    }
    void start();
    void stop(); // removes all that flies

private:
    void build() override;

    const TableLook& m_look;
    std::array<std::string, 2> m_names;
    int m_number; // objects with different numbers fly differently
    std::vector<Particles*> m_effects;
};
