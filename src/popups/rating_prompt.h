#pragma once
#include "core/lifetime.h"
#include "core/log.h"
#include "platform/device.h"
#include "services/config.h"

class Screens;
class Texts;

// Lets the device ask for a rating after big wins. The texts must be loaded before this object is made, and keep the language
// that they have then.
class RatingPrompt final {
public:
    RatingPrompt(Device& device, const Config& config, const Texts& texts, Screens& screens);

private:
    Logger m_log{"RatingPromptManager"};
    Lifetime m_lifetime;
    std::unique_ptr<RatingDialog> m_dialog; // null: the device cannot ask for ratings
};
