#include "practice/settings.h"
#include "platform/native/folders.h"
#include "practice/secrets.h"
#include <stdexcept>

namespace practice {
const char* const USAGE = R"(The practice server: everything that the game talks to, on this machine.

  --http ADDRESS:PORT   web services and files (127.0.0.1:8080)
  --game ADDRESS:PORT   game server (127.0.0.1:9899)
  --data FILE           players, balances and hands (~/.local/share/videopoker/practice/players.sqlite)
  --files FOLDER        files to give out (build/remote)
  --certificate FILE    with its key, in PEM: games may also be played over TLS
  --static-token TEXT   token of clients that have not logged in
  --billing-key TEXT    signs the receipts of purchases (practice-billing)
  --promo CODE          promo code for $250 (PRACTICE)
  --lobby-seconds N     time between two rounds of lobby credits (600)
  --developer E-MAIL    this account may choose cards, levels and balance; may be repeated
  --seed N              the same cards in every run
  --sale                the store has a sale, and announces it
  --switches            POST /practice/... provokes faults and events, for tests
)";

namespace {
Address addressFrom(const std::string& text)
{
    const auto colon = text.rfind(':');
    const int port = colon == std::string::npos ? -1 : std::stoi(text.substr(colon + 1));
    if (port < 0 || port > 65535)
        throw std::runtime_error("\"" + text + "\" is no address; give ADDRESS:PORT");
    return {text.substr(0, colon), port};
}
}

ServerSettings::ServerSettings()
    : dataFile(ownFolders({}).storage / "practice/players.sqlite")
{
    // This gives the token in the game's own configuration, data/package/config/game-config.xml.
    for (int i = 0; i < 10; ++i)
        staticToken += "practice";
    staticToken = base64(staticToken, Base64::Url);
}

ServerSettings readArguments(const std::vector<std::string>& arguments)
{
    ServerSettings settings;
    const std::map<std::string, std::function<void(const std::string&)>> options{
        {"--http", [&](const auto& value) { settings.web = addressFrom(value); }},
        {"--game", [&](const auto& value) { settings.game = addressFrom(value); }},
        {"--data", [&](const auto& value) { settings.dataFile = value; }},
        {"--files", [&](const auto& value) { settings.files = value; }},
        {"--certificate", [&](const auto& value) { settings.certificate = value; }},
        {"--static-token", [&](const auto& value) { settings.staticToken = value; }},
        {"--billing-key", [&](const auto& value) { settings.billingKey = value; }},
        {"--promo", [&](const auto& value) { settings.promoCode = value; }},
        {"--lobby-seconds", [&](const auto& value) { settings.lobbySeconds = std::max(1LL, std::stoll(value)); }},
        {"--developer", [&](const auto& value) { settings.developers.insert(value); }},
        {"--seed", [&](const auto& value) { settings.seed = std::stoull(value); }},
    };
    const std::map<std::string, bool ServerSettings::*> flags{
        {"--sale", &ServerSettings::hasSale}, {"--switches", &ServerSettings::hasSwitches}};
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        if (const auto flag = flags.find(arguments[i]); flag != flags.end()) {
            settings.*flag->second = true;
            continue;
        }
        const auto option = options.find(arguments[i]);
        if (option == options.end())
            throw std::runtime_error("unknown option " + arguments[i]);
        if (++i == arguments.size())
            throw std::runtime_error(option->first + " needs a value");
        try {
            option->second(arguments[i]);
        } catch (const std::logic_error&) { // thrown by the functions that read numbers
            throw std::runtime_error(option->first + " needs a number, not \"" + arguments[i] + "\"");
        }
    }
    return settings;
}
}
