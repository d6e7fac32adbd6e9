#include "platform/web/web_window.h"
#include <emscripten/html5.h>

WebWindow::WebWindow(Loop& loop, const SdlWindowOptions& options)
    : SdlWindow(loop, options)
{
    const auto lost = [](int, const void*, void*) -> EM_BOOL { return true; }; // true: it is wanted back
    const auto restored = [](int, const void*, void* self) -> EM_BOOL {
        static_cast<WebWindow*>(self)->contextRestored();
        return true;
    };
    emscripten_set_webglcontextlost_callback("#canvas", this, true, lost);
    emscripten_set_webglcontextrestored_callback("#canvas", this, true, restored);
}
