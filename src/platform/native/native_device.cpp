#include "platform/native/native_device.h"
#include <fstream>
#include <sys/utsname.h>
#include <unistd.h>

namespace {
utsname system()
{
    utsname names{};
    uname(&names);
    return names;
}
std::uint64_t pageSize()
{
    return static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE));
}
}

std::string NativeDevice::systemName() const
{
    return system().sysname;
}
std::string NativeDevice::systemVersion() const
{
    return system().release;
}

std::uint64_t NativeDevice::memoryUsed() const
{
    std::uint64_t size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return resident * pageSize();
}

std::uint64_t NativeDevice::memoryTotal() const
{
    return static_cast<std::uint64_t>(sysconf(_SC_PHYS_PAGES)) * pageSize();
}
