#include "platform/local_channel.h"

extern "C" void web_send_locally(const char* name, const char* message);

Result<> sendLocally(const std::string& name, std::string_view message)
{
    web_send_locally(("videopoker-" + name).c_str(), std::string(message).c_str());
    return Success(); // a page cannot know who listens
}
