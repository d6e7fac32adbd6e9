#pragma once
#include "kit/question.h"

struct MaintenanceText {
    std::string title, text, button, corner; // each may be empty; without a button nobody leaves the screen
};

// Stops the start: the service is down, cannot be reached, or wants a newer app. Its owner removes it.
class MaintenanceScreen final : public Question {
public:
    MaintenanceScreen(Resources& resources, MaintenanceText text, std::function<void()> action); // of the button, once

private:
    void build() override;
    void placeTexts(Label* title, float height); // of the room for them

    MaintenanceText m_texts;
};
