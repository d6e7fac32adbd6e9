#include "platform/web/web_text_field.h"
#include "platform/reports.h"
#include <emscripten.h>

extern "C" {
void web_field(WebTextField* self, int kind);
void web_field_drop(WebTextField* self);
void web_field_open(
    WebTextField* self, double x, double y, double width, double height, double size, std::uint32_t colour, int centred);
void web_field_close(WebTextField* self);
void web_field_set(WebTextField* self, const char* text);
EMSCRIPTEN_KEEPALIVE void web_field_written(WebTextField* self, const char* text)
{
    self->written(text);
}
EMSCRIPTEN_KEEPALIVE void web_field_focused(WebTextField* self, int isFocused)
{
    self->focused(isFocused != 0);
}
EMSCRIPTEN_KEEPALIVE void web_field_pressed(WebTextField* self, int code, int control, int alt, int shift, int repeated)
{
    self->pressed({.code = code, .control = control != 0, .alt = alt != 0, .shift = shift != 0, .repeated = repeated != 0});
}
}

WebTextField::WebTextField(Loop& loop, TextInputKind kind, Reports reports, std::function<void(const KeyEvent&)> key)
    : m_loop(loop)
    , m_listeners(std::make_shared<Listeners>(Listeners{std::move(reports), std::move(key)}))
{
    web_field(this, static_cast<int>(kind));
}
WebTextField::~WebTextField()
{
    web_field_drop(this);
}

void WebTextField::open(const Look& look)
{
    web_field_open(this, look.place.x, look.place.y, look.place.width, look.place.height, look.size, look.colour, look.isCentred);
}
void WebTextField::close()
{
    web_field_close(this);
}
void WebTextField::setText(const std::string& text)
{
    web_field_set(this, text.c_str());
}

void WebTextField::written(std::string text)
{
    report(
        m_loop, std::weak_ptr(m_listeners), [text = std::move(text)](Listeners& listeners) { listeners.reports.written(text); });
}
void WebTextField::focused(bool isFocused)
{
    report(m_loop, std::weak_ptr(m_listeners), [isFocused](Listeners& listeners) { listeners.reports.focused(isFocused); });
}
void WebTextField::pressed(const KeyEvent& event)
{
    report(m_loop, std::weak_ptr(m_listeners), [event](Listeners& listeners) { listeners.key(event); });
    // The key is handled now, not with the next frame: it may lead to another field, to which the next letters belong, and
    // some phones move their keyboard to that field only during the event of the key.
    m_loop.turn();
}
