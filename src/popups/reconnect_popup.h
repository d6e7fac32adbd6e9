#pragma once
#include "kit/question.h"

class FrameAnimation;

// The connection is lost: asks the player to connect again. It stays, with a spinner, until somebody removes it.
class ReconnectPopup final : public Question {
public:
    ReconnectPopup(Resources& resources, std::string_view text, std::function<void()> reconnect);
    void setBusy(bool busy) override;

private:
    void build() override;

    Node* m_icon = nullptr;
    FrameAnimation* m_spinner = nullptr; // none: not loaded
};
