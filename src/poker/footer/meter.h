#pragma once
#include "display/images.h"
#include "kit/text_box.h"
#include "poker/table/table_look.h"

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
    const TableLook& m_look;
    Node* m_box = nullptr;
    TextBox* m_text = nullptr;

private:
    float m_width;
};

// The bet's, which glows while the bet is the highest.
class BetMeter final : public Meter {
public:
    using Meter::Meter;
    void setHighest(bool highest);

private:
    void build() override;
    void colour();

    Image* m_glow = nullptr;
    std::optional<Lifetime> m_pulse;
};

// Straight down, as under all that can be pressed or read in the footer.
void castShadow(const TableLook& look, Node& part);

// Below a part of this size; `text` is a key.
std::unique_ptr<TextBox> footerCaption(const TableLook& look, Size part, std::string_view text);
