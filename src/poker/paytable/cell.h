#pragma once
#include "controls/button.h"

// A part of a paytable that can be tapped. It does not grow while it is pressed, since it has neighbours.
class Cell final : public Button {
    Rectangle skinBox(Look) const override { return {0, 0, m_size.width, m_size.height}; }
};
