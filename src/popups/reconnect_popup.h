#pragma once
#include "kit/question.h"

class FrameAnimation;

// Asks the player to connect again after the connection was lost. The popup stays, with a spinner, until its owner removes it.
class ReconnectPopup final : public Question {
public:
    ReconnectPopup(Resources& resources, std::string_view text, std::function<void()> reconnect);
    void setBusy(bool busy) override;

private:
    void build() override;

    Node* m_icon = nullptr;
    FrameAnimation* m_spinner = nullptr; // null: its pictures are not loaded
};
