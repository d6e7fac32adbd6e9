#pragma once
#include "display/rolling_number.h"
#include "poker/footer/double_up_button.h"
#include "poker/footer/meter.h"

// Shows what was won or, in its place, the button that offers to double it.
class WinMeter final : public Node {
public:
    WinMeter(const TableLook& look, float width);
    enum class Change { Jump, Roll };
    void setAmount(std::int64_t hundredths, Change change = Change::Jump);
    void finish() { m_amount.finish(); } // ends a roll at once
    void setDoubleUpOffered(bool offered);
    DoubleUpButton& doubleUp() const { return *m_doubleUp; }

private:
    void build() override;
    void show();

    const TableLook& m_look;
    float m_width;
    RollingNumber m_amount;
    Meter* m_meter = nullptr;
    TextBox* m_caption = nullptr;
    DoubleUpButton* m_doubleUp = nullptr;
};
