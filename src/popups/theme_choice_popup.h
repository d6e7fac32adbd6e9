#pragma once
#include "kit/question.h"

// Tells the player that a new level lets him unlock themes of his choice in the game options. He can go there now or later.
class ThemeChoicePopup final : public Question {
public:
    ThemeChoicePopup(Resources& resources, std::int64_t themes);

private:
    void build() override;
};
