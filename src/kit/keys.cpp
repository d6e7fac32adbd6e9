#include "kit/keys.h"
#include "display/stage.h"

Keys::Keys(Stage& stage, std::vector<const Node*> layers, const AppInfo& app)
    : m_layers(std::move(layers))
{
    if (app.form != FormFactor::Web)
        return;
    stage.window().on(POINTER, m_lifetime, [this](const PointerEvent& event) {
        if (event.phase == PointerPhase::Began)
            goOn();
    });
    stage.window().on(KEY, m_lifetime, [this, &stage](const KeyEvent& event) {
        if (!event.down || event.repeated || m_rests || !stage.takesTouches())
            return;
        const auto layer
            = std::find_if(m_layers.begin(), m_layers.end(), [](const Node* one) { return !one->children().empty(); });
        m_top = layer == m_layers.end() ? nullptr : (*layer)->children().back().get();
        m_listeners.dispatch(PRESSED, event);
    });
}

void Keys::on(const Node& listener, std::function<void(const KeyEvent&)> pressed)
{
    m_listeners.on(PRESSED, listener.lifetime(), [this, &listener, pressed = std::move(pressed)](const KeyEvent& event) {
        if (reach(listener))
            pressed(event);
    });
}

bool Keys::reach(const Node& listener) const
{
    for (const auto* node = &listener; node; node = node->parent())
        if (!node->isVisible())
            return false;
    return listener.stage() && (!m_top || m_top->contains(listener));
}
