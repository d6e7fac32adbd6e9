#pragma once
#include "kit/question.h"

struct MaintenanceText {
    // `corner` is small print: the code of a failure, or the app's version.
    std::string title, text, button, corner; // each may be empty; without a button, the player cannot leave the screen
};

// Shown when the game cannot start: the service is down, cannot be reached, or wants a newer app. The owner removes it.
class MaintenanceScreen final : public Question {
public:
    // `action` is that of the button. A press disables the button until the owner calls setBusy(false).
    MaintenanceScreen(Resources& resources, MaintenanceText text, std::function<void()> action);

private:
    void build() override;
    void placeTexts(Label* title, float height); // `height` is that of the room for the texts

    MaintenanceText m_texts;
};
