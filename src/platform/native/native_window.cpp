#include "platform/native/native_window.h"
#include <EGL/egl.h>

NativeWindow::NativeWindow(Loop& loop, const SdlWindowOptions& options)
    : SdlWindow(loop, options)
    , m_keepsPicture(
          eglSurfaceAttrib(eglGetCurrentDisplay(), eglGetCurrentSurface(EGL_DRAW), EGL_SWAP_BEHAVIOR, EGL_BUFFER_PRESERVED))
{
}
