#include "platform/web/web_window.h"
#include "platform/web/web_text_field.h"
#include <emscripten/html5.h>

WebWindow::WebWindow(Loop& loop, const SdlWindowOptions& options)
    : SdlWindow(loop, options)
    , m_loop(loop)
{
    const auto lost = [](int, const void*, void*) -> EM_BOOL { return true; }; // true: it is wanted back
    const auto restored = [](int, const void*, void* self) -> EM_BOOL {
        static_cast<WebWindow*>(self)->contextRestored();
        return true;
    };
    emscripten_set_webglcontextlost_callback("#canvas", this, true, lost);
    emscripten_set_webglcontextrestored_callback("#canvas", this, true, restored);
}

std::unique_ptr<TextField> WebWindow::makeTextField(TextInputKind kind, TextField::Reports reports)
{
    const auto key = [this](const KeyEvent& event) { this->key(event); };
    return std::make_unique<WebTextField>(m_loop, kind, std::move(reports), key);
}
