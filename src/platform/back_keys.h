#pragma once
#include "platform/window.h"
#include <functional>
#include <vector>

// The device's Back key goes to the newest screen, popup or drawer that asked for it, whatever is shown. It never ends
// the app by itself: the lobby asks first.
class BackKeys {
public:
    explicit BackKeys(Window& window);
    // Until the owner ends. Who wants the key only for a while gives a Lifetime of its own.
    void add(const Lifetime& owner, std::function<void()> goBack);

private:
    struct Entry {
        std::weak_ptr<const char> owner;
        std::function<void()> goBack;
    };
    void goBack();

    std::vector<Entry> m_entries; // the newest last
    Lifetime m_lifetime;
};
