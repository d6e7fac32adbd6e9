#include "platform/web/web_device.h"
#include "platform/web/web_text.h"
#include <emscripten/heap.h>

extern "C" char* web_browser();

std::string WebDevice::systemVersion() const
{
    return taken(web_browser());
}

std::uint64_t WebDevice::memoryUsed() const
{
    return emscripten_get_heap_size();
}
std::uint64_t WebDevice::memoryTotal() const
{
    return emscripten_get_heap_max();
}
