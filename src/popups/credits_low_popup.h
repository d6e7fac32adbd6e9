#pragma once
#include "kit/question.h"

// Tells the player that his balance does not cover the bet. He can go on for less, or buy credits.
class CreditsLowPopup final : public Question {
public:
    CreditsLowPopup(Resources& resources, std::function<void()> lowerBet);

private:
    void build() override;
};
