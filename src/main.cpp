#include "core/log_target.h"
#include "core/text.h"
#include "platform/sdl_device.h"
#include "shell/app.h"

namespace {
// "--log=debug"
LogLevel logLevel(const std::vector<std::string>& arguments)
{
    const auto word = launchParameter(arguments, "log");
    for (const auto level : {LogLevel::Fatal, LogLevel::Error, LogLevel::Info, LogLevel::Debug})
        if (word == lowerCase(levelWord(level)))
            return level;
    return LogLevel::Warning;
}
}

int main(int count, char** arguments)
{
    const std::vector<std::string> options(arguments + 1, arguments + count);
    static ConsoleLog console(logLevel(options)); // static, since a page still writes to the log when main() has returned
    // Not static: when the display server ends, the window's library calls exit(). Platform and app may not end inside that call.
    auto platform = makePlatform({options});
    if (!platform)
        return 1;
    auto app = std::make_unique<App>(*platform);
    if (!platform->run(*app)) { // a page goes on when main() has returned
        static_cast<void>(app.release());
        static_cast<void>(platform.release());
    }
    return 0;
}
