#pragma once
#include "display/images.h"
#include "kit/balance_text.h"
#include "poker/table_look.h"

// A dark box with an amount in it.
class Meter : public Node {
public:
    Meter(const TableLook& look, float width)
        : m_look(look)
        , m_width(width)
    {
    }
    void setAmount(std::int64_t hundredths);

protected:
    void build() override;
    virtual std::unique_ptr<TextBox> makeText(Size box, TextFormat format) const;
    const TableLook& m_look;
    Node* m_box = nullptr;
    TextBox* m_text = nullptr;

private:
    float m_width;
};

// The meter of the bet. It glows while the bet is the highest.
class BetMeter final : public Meter {
public:
    using Meter::Meter;
    void setHighest(bool highest);

private:
    void build() override;
    void colour();

    Image* m_glow = nullptr;
    std::optional<Lifetime> m_pulse; // exists while the bet is the highest
};

// The meter of the player's balance. A rise is counted up.
class BalanceMeter final : public Meter {
public:
    using Meter::Meter;
    void finishCount() { static_cast<BalanceText*>(m_text)->finishCount(); }

private:
    std::unique_ptr<TextBox> makeText(Size box, TextFormat format) const override
    {
        return make<BalanceText>(m_look.resources, box, std::move(format));
    }
};
