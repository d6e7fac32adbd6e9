#pragma once
#include "core/events.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <deque>
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace console {
template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;

// Takes the first text away and returns what it says, as a value of the parameter's type. If there is none left, a parameter
// that is a std::optional stays empty; for any other, a text must be there. A text that is no number gives 0, and so do "nan" and
// "inf".
template <class Parameter> auto take(std::deque<std::string>& texts)
{
    using Value = std::decay_t<Parameter>;
    if constexpr (isOptional<Value>) {
        return texts.empty() ? Value() : Value(take<typename Value::value_type>(texts));
    } else {
        const auto text = std::move(texts.front());
        texts.pop_front();
        if constexpr (std::is_integral_v<Value>) {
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
}
}

// Consoles and players have a level. A player sees the consoles of his own level and above; a player with None sees no console.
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
        auto command = commandFor(std::function(std::move(function)));
        command.help = help;
        command.owner = owner.watch();
        m_commands.insert_or_assign(std::string(name), std::move(command));
    }
    void remove(std::string_view name); // the game never does: a command ends with its owner
    void setDefaultCommands(bool has); // a new console has them

    void enter(const std::string& line); // runs the line and keeps it for olderLine()
    // A cursor stands between two of the entered lines. Each call moves it past one line and returns that line, so the same line
    // comes again when the direction changes.
    std::optional<std::string> olderLine(); // none if there is no older one
    std::string newerLine(); // empty if there is no newer one

    void addMessage(std::string_view text);
    const std::string& messages() const { return m_messages; } // each ends with a line feed
    bool scrollsToEnd() const { return m_scrollsToEnd; } // whether the view shows the end after each new message

    ConsoleLevel level = ConsoleLevel::System;

private:
    struct Command {
        std::string help;
        Lifetime::Watch owner;
        std::size_t least, most; // how many values it takes
        std::function<std::string(std::deque<std::string> values)> run;
    };
    // Makes a command that reads its values as the parameters of this function.
    template <class Answer, class... Parameters> static Command commandFor(std::function<Answer(Parameters...)> function)
    {
        const std::initializer_list<bool> mayBeMissing{console::isOptional<std::decay_t<Parameters>>...}; // for each parameter
        Command command;
        command.least = std::size_t(std::count(mayBeMissing.begin(), mayBeMissing.end(), false));
        command.most = mayBeMissing.size();
        command.run = [function = std::move(function)]([[maybe_unused]] std::deque<std::string> texts) -> std::string {
            const std::tuple values{console::take<Parameters>(texts)...}; // the braces read them from left to right
            if constexpr (std::is_void_v<Answer>) {
                std::apply(function, values);
                return "";
            } else {
                return std::apply(function, values);
            }
        };
        return command;
    }
    void run(const std::string& line);
    void showHelp(const std::string& name);

    std::string m_name;
    std::optional<Lifetime> m_defaults; // owns the default commands; none if they are off
    std::map<std::string, Command, std::less<>> m_commands;
    std::string m_messages;
    std::deque<std::string> m_history; // the newest first
    std::size_t m_cursor = 0; // how many lines of m_history are newer than the cursor's place
    bool m_scrollsToEnd = true;
};
