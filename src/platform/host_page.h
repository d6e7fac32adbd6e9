#pragma once
#include "core/events.h"
#include "core/result.h"
#include <functional>
#include <string>

// The page around the game, as its script sees it. Arguments and results are JSON.
class HostPage : public EventDispatcher {
public:
    using Function = std::function<void(const std::string& arguments)>; // `arguments` is a JSON list
    virtual ~HostPage() = default;
    virtual bool has(const std::string& name) const = 0; // true if the page has anything of this dotted name
    // Calls the page's function of this dotted name with the elements of a JSON list, and returns its result, or "null" if it
    // has none. It fails if there is no such function or if the function throws. The reason is then only the error's name,
    // since its text may hold anything.
    virtual Result<std::string> call(const std::string& function, const std::string& arguments) = 0;
    // Lets the page call the game under this name: at any moment, even while the game calls the page.
    virtual void expose(const std::string& name, Function function) = 0;
    virtual void withdraw(const std::string& name) = 0;

    // fillScreen() shows the game alone on the whole screen, or in the page again. Browsers fill the screen only during a
    // click, and may still refuse. FULL_SCREEN is raised when the answer is there, and also when the player leaves the full
    // screen by himself.
    static constexpr EventType<> FULL_SCREEN{"fullScreen"};
    virtual bool canFillScreen() const = 0;
    virtual bool fillsScreen() const = 0;
    virtual void fillScreen(bool fill) = 0;
};
