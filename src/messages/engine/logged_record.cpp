#include "messages/engine/logged_record.h"
#include "messages/engine/keys.h"
#include "wire/record_entry.h"
#include <algorithm>

namespace {
// "Name" is that of a hand, a symbol or a tournament; the names of people have keys of their own.
constexpr std::string_view HARMLESS_TEXTS[]{
    "GameInstanceId", "Notification", "ErrorMessage", "ErrorUUID", "Name", "GameName", "Title", "Message", "BackgroundColor"};
constexpr std::string_view PERSONAL_NUMBERS[]{
    "PlayerId", "AccountId", "AuthUserId", "FriendId", "FacebookId", "BirthDate", "AgeConfirmedDate"};

bool isEngineMessage(const Record& envelope)
{
    const auto* type = envelope.find("A");
    const auto* number = type ? std::get_if<Byte>(type) : nullptr;
    return number && *number < 0; // the engine's types are below 0
}

// Returns the layer of the records under the key of this name. An engine record keeps the casino's data under CasinoPayload and
// the like, and a spin's outcomes under Wins.
Layer layerUnder(std::string_view name, Layer layer)
{
    if (layer != Layer::Engine)
        return layer;
    return name.ends_with("Payload") ? Layer::Casino : name == "Wins" ? Layer::Outcome : Layer::Engine;
}

class Dump {
public:
    void record(const Record& record, Layer layer, bool isEnvelope = false)
    {
        const bool isHarvest = m_name == "Harvest"; // its keys are the numbers of game types
        text += '{';
        for (const auto& [key, value] : record.entries()) {
            const auto name = isHarvest ? std::string_view() : keyName(key, layer);
            text += text.back() == '{' ? "" : " ";
            text += name.empty() ? std::string_view(key) : name;
            text += '=';
            // An envelope's payload belongs to the layer that the message's type tells.
            const auto inner = !isEnvelope ? layerUnder(name, layer) : isEngineMessage(record) ? Layer::Engine : Layer::Casino;
            m_name = name;
            std::visit([&](const auto& held) { write(held, inner); }, value);
        }
        text += '}';
    }
    std::string text;

private:
    template <std::size_t Count> bool isOneOf(const std::string_view (&names)[Count]) const
    {
        return std::find(std::begin(names), std::end(names), m_name) != std::end(names);
    }
    template <class Value> void write(const Value& value, Layer layer)
    {
        if constexpr (std::is_same_v<Value, Record>) {
            record(value, layer);
        } else if constexpr (std::is_same_v<Value, std::string>) {
            text += isOneOf(HARMLESS_TEXTS) ? '"' + value + '"' : "***";
        } else if constexpr (std::is_same_v<Value, bool>) {
            text += value ? "true" : "false";
        } else if constexpr (std::is_arithmetic_v<Value>) {
            const bool isUserId = m_name == "Id" && std::is_same_v<Value, Long>; // all other ids are shorter numbers
            text += isUserId || isOneOf(PERSONAL_NUMBERS) ? "***" : std::to_string(value);
        } else {
            text += '[';
            for (const typename Value::value_type& element : value) {
                text += text.back() == '[' ? "" : ", ";
                write(element, layer);
            }
            text += ']';
        }
    }

    std::string_view m_name; // the name of the key whose value is being written
};
}

std::string LoggedRecord::text() const
{
    Dump dump;
    dump.record(m_envelope, Layer::Engine, true);
    return std::move(dump.text);
}
