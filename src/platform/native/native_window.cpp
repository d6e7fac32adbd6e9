#include "platform/native/native_window.h"
#include "platform/draws_in_software.h"
#include <EGL/egl.h>

NativeWindow::NativeWindow(Loop& loop, const SdlWindowOptions& options)
    : SdlWindow(loop, options)
    , m_keepsPicture(drawsInSoftware()
          && eglSurfaceAttrib(eglGetCurrentDisplay(), eglGetCurrentSurface(EGL_DRAW), EGL_SWAP_BEHAVIOR, EGL_BUFFER_PRESERVED))
{
}
