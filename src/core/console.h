#pragma once
#include "core/events.h"
#include <array>
#include <charconv>
#include <cmath>
#include <deque>
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace console {
template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;

// A text that is no number gives 0, and so do "nan" and "inf".
template <class Value> Value read(const std::string& text)
{
    if constexpr (isOptional<Value>) {
        return read<typename Value::value_type>(text);
    } else if constexpr (std::is_integral_v<Value>) {
        const auto first = text.find_first_not_of(' ');
        Value value = 0;
        if (first != text.npos)
            std::from_chars(text.data() + first, text.data() + text.size(), value);
        return value;
    } else if constexpr (std::is_floating_point_v<Value>) {
        const double value = std::strtod(text.c_str(), nullptr);
        return static_cast<Value>(std::isfinite(value) ? value : 0);
    } else {
        return text;
    }
}

template <class Function> struct Signature : Signature<decltype(&Function::operator())> {
};
template <class Result, class Function, class... Values> struct Signature<Result (Function::*)(Values...) const> {
    static constexpr std::size_t most = sizeof...(Values);
    static constexpr std::size_t least = (std::size_t{!isOptional<std::decay_t<Values>>} + ... + 0);

    template <std::size_t... I>
    static std::string call(const Function& function, const std::vector<std::string>& texts, std::index_sequence<I...>)
    {
        const auto value
            = [&]<class Value>(std::size_t index, Value*) { return index < texts.size() ? read<Value>(texts[index]) : Value{}; };
        if constexpr (std::is_void_v<Result>)
            return function(value(I, static_cast<std::decay_t<Values>*>(nullptr))...), std::string();
        else
            return function(value(I, static_cast<std::decay_t<Values>*>(nullptr))...);
    }
};
}

// A console's level says who may see it: the higher the level, the more people may. See Consoles::setLevel().
enum class ConsoleLevel { System = 0, Debug = 2, Release = 4, None = std::numeric_limits<int>::max() };

// Runs commands for developers and keeps the answers. A command line is a name, a space and values with commas between them.
class Console : public EventDispatcher {
public:
    static constexpr EventType<> CHANGE{"change"}; // the messages have changed
    static constexpr EventType<std::string> COPY{"copy"}; // the messages shall be copied to the clipboard

    explicit Console(std::string name = "System");
    const std::string& name() const { return m_name; }
    // The function takes texts and numbers, as std::optional if they may be missing, and returns the answer or nothing. The
    // command replaces an earlier one of the same name and ends with its owner.
    template <class Function> void add(std::string_view name, std::string_view help, const Lifetime& owner, Function function)
    {
        using Signature = console::Signature<Function>;
        m_commands.insert_or_assign(std::string(name),
            Command{std::string(help), owner.watch(), Signature::least, Signature::most,
                [function = std::move(function)](const std::vector<std::string>& texts) {
                    return Signature::call(function, texts, std::make_index_sequence<Signature::most>());
                }});
    }
    void remove(std::string_view name);
    void setDefaultCommands(bool has); // a new console has them

    void enter(const std::string& line); // runs the line and keeps it for olderLine()
    std::optional<std::string> olderLine(); // none if there is no older one
    std::string newerLine();

    void addMessage(std::string_view text);
    const std::string& messages() const { return m_messages; } // each ends with a line feed
    bool scrollsToEnd() const { return m_scrollsToEnd; }

    ConsoleLevel level = ConsoleLevel::System;

private:
    struct Command {
        std::string help;
        std::weak_ptr<const char> owner;
        std::size_t least, most; // how many values it takes
        std::function<std::string(const std::vector<std::string>&)> run;
    };
    void run(const std::string& line);
    void showHelp(const std::string& name);

    std::string m_name;
    std::optional<Lifetime> m_defaults; // owns the default commands; none if they are off
    std::map<std::string, Command, std::less<>> m_commands;
    std::string m_messages;
    std::deque<std::string> m_history; // the newest first
    std::size_t m_cursor = 0; // the place in m_history that olderLine() gives next
    bool m_scrollsToEnd = true;
};
