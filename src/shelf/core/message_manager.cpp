#include "shelf/core/message_manager.h"
#include "core/log.h"
#include "core/text.h"
#include <iterator>
#include <pugixml.hpp>

namespace {
const Logger& log()
{
    static const Logger logger("MessageManager");
    return logger;
}
}

void MessageManager::read(const pugi::xml_node& table)
{
    const auto messages = table.children("Message");
    if (const auto count = std::distance(messages.begin(), messages.end()))
        log().info("{num} messages defined...", {{"num", count}});
    for (const auto& message : messages)
        add(message.attribute("id").value(), message.attribute("text").value());
}

void MessageManager::add(const std::string& id, std::string_view text)
{
    auto& message = m_messages[id];
    if (!message.empty())
        log().warn("Overriding message '{id}': '{old}' --> '{new}'", {{"id", id}, {"old", message}, {"new", text}});
    message = replaceAll(replaceAll(replaceAll(text, "\\t", "\t"), "\\n", "\n"), "|", "\n");
}

std::string MessageManager::get(std::string_view id, const TextValues& values, std::string_view fallback) const
{
    const auto message = m_messages.find(id);
    if (message == m_messages.end())
        return fallback.empty() ? defaultMessage : std::string(fallback);
    return fillPlaceholders(message->second, [&](std::string_view name) -> std::optional<std::string> {
        for (const auto& [known, value] : values)
            if (known == name)
                return value;
        return std::nullopt;
    });
}

std::string MessageManager::getPlural(std::string_view one, std::string_view many, double count, const TextValues& values) const
{
    for (const auto id : {one, many})
        if (!has(id))
            log().error("Message ID '{id}' not found.", {{"id", id}});
    return get(count == 1 ? one : many, values);
}
