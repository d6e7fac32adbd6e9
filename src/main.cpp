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
    // In a page main() returns while the game goes on, so nothing here may be local.
    static const std::vector<std::string> options(arguments + 1, arguments + count);
    static ConsoleLog console(logLevel(options));
    static const auto platform = makePlatform({options});
    if (!platform)
        return 1;
    static App app(*platform);
    platform->run(app);
    return 0;
}
