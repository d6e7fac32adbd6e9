#pragma once
#include "kit/question.h"

// A new level lets the player unlock themes of his choice: in the game options, now or later.
class ThemeChoicePopup final : public Question {
public:
    ThemeChoicePopup(Resources& resources, std::int64_t themes);

private:
    void build() override;
};
