#pragma once
#include "core/loop.h"
#include "kit/click_button.h"
#include "kit/text_box.h"
#include "lobby/lobby_credits.h"

// A button that collects all credits that wait in the lobby. It shows in turn what it does and how much there is. While no
// credits wait, the time until the next ones stands in its place.
class CollectBox final : public Control {
public:
    CollectBox(Resources& resources, LobbyCredits& credits);
    static Size size(const Resources& resources);

private:
    void build() override;
    TextFormat format() const;
    std::string onOneLineInPage(std::string text) const;
    void addButton();
    void addCountdown();
    void update();
    void startAnew(); // shows the words first
    void showText();
    void showTime();

    Resources& m_resources;
    LobbyCredits& m_credits;
    Timer m_timer;
    Timer m_patience; // from a tap until the button turns dull, since the credits have not come yet
    ClickButton* m_button = nullptr;
    Node* m_countdown = nullptr;
    TextBox* m_time = nullptr;
    bool m_showsAmount = false;
};
