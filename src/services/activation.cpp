#include "services/activation.h"
#include "core/log.h"

Activation::Activation(Window& window)
{
    window.on(DEACTIVATE, m_lifetime, [this] { setRunning(false); });
    window.on(ACTIVATE, m_lifetime, [this] { setRunning(true); });
}

void Activation::setRunning(bool running)
{
    if (m_isRunning == running)
        return;
    m_isRunning = running;
    Logger("ActivationManager").info(running ? "the app has come back" : "the app has gone into the background");
    dispatch(running ? STARTED : STOPPED);
}
