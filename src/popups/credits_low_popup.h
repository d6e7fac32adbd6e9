#pragma once
#include "kit/question.h"

// The balance does not cover the bet: the player goes on for less, or buys credits.
class CreditsLowPopup final : public Question {
public:
    CreditsLowPopup(Resources& resources, std::function<void()> playForLess);

private:
    void build() override;
};
