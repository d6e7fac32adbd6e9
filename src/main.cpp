#include "core/log_target.h"
#include "shell/app.h"

int main(int count, char** arguments)
{
    // In a page main() returns while the game goes on, so nothing here may be local.
    static ConsoleLog console;
    static const auto platform = makePlatform({{arguments + 1, arguments + count}});
    if (!platform)
        return 1;
    static App app(*platform);
    platform->run(app);
    return 0;
}
