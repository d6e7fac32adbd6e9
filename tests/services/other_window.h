#pragma once
#include "core/console.h"
#include "services/fake_device.h"
#include "services/identity.h"
#include "services/settings.h"

// Another window of the game on the same device, and who plays there.
struct OtherWindow {
    explicit OtherWindow(Files& files_)
        : files(files_)
    {
        identity.recallLastPlayer();
    }
    Files& files;
    FakeDevice device;
    AppInfo app;
    Console console;
    Settings settings{files, app, console};
    Identity identity{settings, app, device, files};
};
