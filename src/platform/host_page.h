#pragma once
#include "core/result.h"
#include <functional>
#include <string>

// The page that the game is a guest of, as its script sees it. What crosses is JSON.
class HostPage {
public:
    using Function = std::function<void(const std::string& arguments)>; // a list
    virtual ~HostPage() = default;
    // Calls the page's function of this dotted name with the elements of a list, and gives its value: "null" for none. A
    // failure: there is no such function, or it threw; the reason is the error's name alone, since its text may hold anything.
    virtual Result<std::string> call(const std::string& function, const std::string& arguments) = 0;
    // From now on the page may call the game under this name: at any moment, also while it is called itself.
    virtual void expose(const std::string& name, Function function) = 0;
    virtual void withdraw(const std::string& name) = 0;
};
