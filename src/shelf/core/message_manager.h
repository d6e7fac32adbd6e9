#pragma once
#include "core/texts.h"
#include <map>
#include <string>
#include <string_view>

namespace pugi {
class xml_node;
}

// Messages by their ids, from tables that come with other data. The texts of the screens are kept in core/texts.h.
// In a message "\t" is a tab, and "\n" or "|" a line feed.
class MessageManager {
public:
    void read(const pugi::xml_node& table); // its children <Message id="…" text="…"/>
    void add(const std::string& id, std::string_view text);

    bool has(std::string_view id) const { return m_messages.contains(id); }
    // Names in braces that have no value stay as written. If there is no such message, `fallback` is
    // returned, and if that is empty, too, the default message.
    std::string get(std::string_view id, const TextValues& values = {}, std::string_view fallback = {}) const;
    // `one` and `many` are the ids of two messages, of which `count` chooses one.
    std::string getPlural(std::string_view one, std::string_view many, double count, const TextValues& values = {}) const;

    std::string defaultMessage;

private:
    std::map<std::string, std::string, std::less<>> m_messages;
};
