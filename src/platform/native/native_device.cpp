#include "platform/native/native_device.h"
#include <fstream>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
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

bool NativeDevice::launch(const std::string& address)
{
    // A browser that begins now often outlives the game. So it gets a session of its own, which a Ctrl-C for the game does not
    // reach, and none of the game's files, links and locks.
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addclosefrom_np(&actions, 3);
    const char* command[]{"setsid", "--fork", "xdg-open", address.c_str(), nullptr};
    pid_t process = 0;
    const bool begins = posix_spawnp(&process, command[0], &actions, nullptr, const_cast<char**>(command), environ) == 0;
    posix_spawn_file_actions_destroy(&actions);
    return begins && waitpid(process, nullptr, 0) == process;
}
