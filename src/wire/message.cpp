#include "wire/message.h"
#include "core/log.h"

const Record::Value* wire::toRead(const Record& record, std::string_view key, Presence presence, std::string& error)
{
    if (!error.empty())
        return nullptr;
    const auto* value = record.find(key);
    if (!value && presence == Presence::Required)
        error = "missing key " + std::string(key);
    return value;
}

void wire::addKey(std::string& error, std::string_view key)
{
    error.append(" under key ").append(key);
}

void wire::leaveOut(std::string& error)
{
    Logger("Codec").warn("an entry of a list is left out: {error}", {{"error", std::exchange(error, {})}});
}
