#include "platform/web/web_device.h"
#include <cstdlib>
#include <emscripten/heap.h>

extern "C" char* web_browser();

std::string WebDevice::systemVersion() const
{
    char* browser = web_browser();
    const std::string version = browser;
    std::free(browser);
    return version;
}

std::uint64_t WebDevice::memoryUsed() const
{
    return emscripten_get_heap_size();
}
std::uint64_t WebDevice::memoryTotal() const
{
    return emscripten_get_heap_max();
}
