#pragma once
#include "core/texts.h"
#include <map>
#include <string>
#include <string_view>

namespace pugi {
class xml_node;
}

// A catalogue of messages by id, apart from the texts of the screens: for tables that come with data.
// In a message "\t" is a tab, and "\n" or "|" a line feed.
class MessageManager {
public:
    void read(const pugi::xml_node& table); // its children <Message id="…" text="…"/>
    void add(const std::string& id, std::string_view text);

    bool has(std::string_view id) const { return m_messages.contains(id); }
    // Names in braces that have no value stay as written. Without the message: the fallback, else the default one.
    std::string get(std::string_view id, const TextValues& values = {}, std::string_view fallback = {}) const;
    std::string getPlural(std::string_view one, std::string_view many, double count, const TextValues& values = {}) const;

    std::string defaultMessage;

private:
    std::map<std::string, std::string, std::less<>> m_messages;
};
