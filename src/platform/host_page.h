#pragma once
#include "core/events.h"
#include "core/result.h"
#include <functional>
#include <string>

// The page that the game is a guest of, as its script sees it. What crosses is JSON.
class HostPage : public EventDispatcher {
public:
    using Function = std::function<void(const std::string& arguments)>; // a list
    virtual ~HostPage() = default;
    virtual bool has(const std::string& name) const = 0; // anything of this dotted name
    // Calls the page's function of this dotted name with the elements of a list, and gives its value: "null" for none. A
    // failure: there is no such function, or it threw; the reason is the error's name alone, since its text may hold anything.
    virtual Result<std::string> call(const std::string& function, const std::string& arguments) = 0;
    // From now on the page may call the game under this name: at any moment, also while it is called itself.
    virtual void expose(const std::string& name, Function function) = 0;
    virtual void withdraw(const std::string& name) = 0;

    // Shows the game alone on the whole screen, or in the page again. Browsers allow the former only inside a click, and may
    // still refuse: FULL_SCREEN tells that something has come of it, and also that the player has left by himself.
    static constexpr EventType<> FULL_SCREEN{"fullScreen"};
    virtual bool canFillScreen() const = 0;
    virtual bool fillsScreen() const = 0;
    virtual void fillScreen(bool fill) = 0;
};
