#pragma once
#include "platform/host_page.h"
#include <map>
#include <vector>

// The test writes the functions of this page, and sees which of them the game calls.
class HeadlessPage final : public HostPage {
public:
    using Script = std::function<std::string(const std::string& arguments)>; // returns JSON, or throws as the page's would
    std::map<std::string, Script> functions; // by their full names; others do not exist
    std::vector<std::string> calls; // name and arguments: "triggerLightbox[\"terms_of_use\"]"

    // Calls the game as the page does, with JSON arguments. Returns false if nothing goes by that name.
    bool callGame(const std::string& name, const std::string& arguments)
    {
        const auto found = m_exposed.find(name);
        if (found == m_exposed.end())
            return false;
        Function(found->second)(arguments); // a copy, since the function may withdraw itself
        return true;
    }

    bool has(const std::string& name) const override
    {
        // A function "a.b" is part of an object "a", which exists, too.
        const auto first = functions.lower_bound(name);
        return first != functions.end() && (first->first == name || first->first.starts_with(name + '.'));
    }
    Result<std::string> call(const std::string& function, const std::string& arguments) override
    {
        calls.push_back(function + arguments);
        const auto found = functions.find(function);
        if (found == functions.end())
            return Failure{"TypeError"};
        try {
            return Script(found->second)(arguments);
        } catch (const std::exception&) {
            return Failure{"Error"};
        }
    }
    void expose(const std::string& name, Function function) override { m_exposed[name] = std::move(function); }
    void withdraw(const std::string& name) override { m_exposed.erase(name); }

    // A browser asks the person whether the game may fill the screen. Here the test answers.
    bool isAsked = false;
    void answerFullScreen(bool fills)
    {
        isAsked = false;
        m_fills = fills;
        dispatch(FULL_SCREEN);
    }
    bool canFillScreen() const override { return true; }
    bool fillsScreen() const override { return m_fills; }
    void fillScreen(bool fill) override { isAsked = fill != m_fills; }

private:
    std::map<std::string, Function> m_exposed;
    bool m_fills = false;
};
