#include "core/console.h"
#include "core/secrets.h"
#include <fmt/format.h>

Console::Console(std::string name)
    : m_name(std::move(name))
{
    setDefaultCommands(true);
}

void Console::setDefaultCommands(bool has)
{
    m_defaults.reset();
    if (!has)
        return;
    const auto& owner = m_defaults.emplace();
    const auto help = [this](const std::optional<std::string>& name) { showHelp(name.value_or("")); };
    add("help", "Print registered commands", owner, help);
    add("?", "Print registered commands", owner, help);
    add("c", "Copy Messages to the Clipboard", owner, [this] { dispatch(COPY, m_messages); });
    add("cls", "Clear View", owner, [this] {
        m_messages.clear();
        dispatch(CHANGE);
    });
    add("autoScroll", "Auto Scroll [on:off]", owner, [this](const std::string& value) -> std::string {
        if (value != "on" && value != "off")
            return "Invalid parameter. [on:off]";
        m_scrollsToEnd = value == "on";
        return fmt::format("Turning auto scroll {} for {}", value, m_name);
    });
}

void Console::remove(std::string_view name)
{
    if (const auto command = m_commands.find(name); command != m_commands.end())
        m_commands.erase(command);
}

void Console::enter(const std::string& line)
{
    if (line.empty())
        return;
    m_history.push_front(line);
    if (m_history.size() > 50)
        m_history.pop_back();
    m_cursor = 0;
    run(line);
}

std::optional<std::string> Console::olderLine()
{
    if (m_cursor >= m_history.size())
        return std::nullopt;
    return m_history[m_cursor++];
}

std::string Console::newerLine()
{
    return m_cursor > 0 ? m_history[--m_cursor] : "";
}

void Console::run(const std::string& line)
{
    const auto space = line.find(' ');
    const auto found = m_commands.find(std::string_view(line).substr(0, space));
    if (found == m_commands.end() || found->second.owner.expired())
        return addMessage("Command not found");

    std::deque<std::string> values;
    if (space != line.npos && space + 1 < line.size()) {
        values.emplace_back();
        for (const char c : line.substr(space + 1)) {
            if (c == ',')
                values.emplace_back();
            else
                values.back() += c;
        }
    }
    const auto& [help, _, least, most, function] = found->second;
    if (values.size() < least || values.size() > most)
        return addMessage(fmt::format("Wrong number of values: {}. {}: {}", values.size(), found->first, help));
    const auto kept = function; // the command may be replaced while it runs
    if (const auto answer = kept(values); !answer.empty())
        addMessage(answer);
}

void Console::showHelp(const std::string& name)
{
    std::erase_if(m_commands, [](const auto& entry) { return entry.second.owner.expired(); });
    if (const auto command = m_commands.find(name); command != m_commands.end())
        return addMessage(name + ": " + command->second.help);
    std::string list;
    for (const auto& [known, command] : m_commands)
        if (known != "help" && known != "?")
            list.append(list.empty() ? "" : "\n").append(known).append(": ").append(command.help);
    addMessage(list);
}

void Console::addMessage(std::string_view text)
{
    m_messages.append(withoutSecrets(std::string(text))).append("\n");
    dispatch(CHANGE);
}
