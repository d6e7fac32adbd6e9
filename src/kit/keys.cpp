#include "kit/keys.h"
#include "display/stage.h"

Keys::Keys(Stage& stage, const AppInfo& app)
    : m_stage(stage)
{
    if (app.form != FormFactor::Web)
        return;
    stage.window().on(POINTER, m_lifetime, [this](const PointerEvent& event) {
        if (event.phase == PointerPhase::Began)
            goOn();
    });
    stage.window().on(KEYS_LEFT, m_lifetime, [this] { goOn(); });
    stage.window().on(KEY, m_lifetime, [this](const KeyEvent& event) {
        if (event.down && !event.repeated && !m_rests)
            m_listeners.dispatch(PRESSED, event);
    });
}

void Keys::on(const Node& listener, std::function<void(const KeyEvent&)> pressed)
{
    m_listeners.on(PRESSED, listener.lifetime(), [this, &listener, pressed = std::move(pressed)](const KeyEvent& event) {
        if (m_stage.takesKey(listener, event.code)) // each time, since the listener before may have closed its popup
            pressed(event);
    });
}
