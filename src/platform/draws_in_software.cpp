#include "platform/draws_in_software.h"
#include <GLES2/gl2.h>
#include <string_view>

bool drawsInSoftware()
{
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer(name ? name : "");
    // These two drivers draw with the processor.
    return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
}
