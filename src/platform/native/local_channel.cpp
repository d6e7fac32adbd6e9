#include "platform/local_channel.h"
#include "platform/descriptor.h"
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <sys/socket.h>
#include <sys/un.h>

Result<> sendLocally(const std::string& name, std::string_view message)
{
    const char* folder = std::getenv("XDG_RUNTIME_DIR"); // only this person's programs can listen there
    const auto path = std::string(folder ? folder : "") + "/videopoker-" + name;
    sockaddr_un address{.sun_family = AF_UNIX};
    if (!folder || name.find('/') != name.npos || path.size() >= sizeof address.sun_path)
        return Failure{"no such channel"};
    std::memcpy(address.sun_path, path.c_str(), path.size() + 1);

    const Descriptor socket(::socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    const auto sent = ::sendto(
        socket.get(), message.data(), message.size(), MSG_NOSIGNAL, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    if (sent < 0 && errno != EAGAIN && errno != EMSGSIZE)
        return Failure{std::strerror(errno)};
    return Success();
}
