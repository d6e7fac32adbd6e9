#pragma once
#include "core/resources.h"
#include "display/stage.h"
#include "kit/opened.h"
#include "kit/popup.h"
#include "link/reconnect_prompt.h"

// Asks the player to connect again, in a popup that comes before all waiting popups. While it is open, the stage takes touches,
// even if a screen keeps them back until an answer comes.
class ReconnectDialog final : public ReconnectPrompt {
public:
    explicit ReconnectDialog(Resources& resources)
        : m_resources(resources)
    {
    }
    void open(Reason reason, std::function<void()> pressed) override;
    void setBusy() override;
    void close() override;
    bool isOpen() const override { return bool(m_popup); }

private:
    Resources& m_resources;
    Opened<Popup> m_popup;
    Reason m_reason{};
    std::unique_ptr<Stage::Hold> m_touches;
};
