#include "platform/sdl_device.h"
#include "core/log.h"
#include "core/text.h"
#include <SDL.h>
#include <algorithm>
#include <array>
#include <stdexcept>
#include <unistd.h>

namespace {
constexpr auto ID_FILE = "device-id";
constexpr std::size_t ID_LENGTH = 32; // two hexadecimal digits for each byte

bool isId(std::string_view text)
{
    return text.size() == ID_LENGTH && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

struct Preferred {
    std::string language = "en", country;
};
Preferred preferred()
{
    Preferred result;
    if (auto* locales = SDL_GetPreferredLocales()) {
        if (locales[0].language) {
            result.language = locales[0].language;
            result.country = locales[0].country ? locales[0].country : "";
        }
        SDL_free(locales);
    }
    return result;
}
}

SdlDevice::SdlDevice(Files& files, std::vector<std::string> arguments)
    : m_files(files)
    , m_arguments(std::move(arguments))
{
}

std::string SdlDevice::id()
{
    if (m_id.empty())
        m_id = m_files.read(Place::Storage, ID_FILE, ID_LENGTH).value_or("");
    if (!isId(m_id)) {
        std::array<std::uint8_t, ID_LENGTH / 2> random{};
        randomBytes(random);
        m_id = hexadecimal(std::as_bytes(std::span(random)));
        if (!m_files.write(Place::Storage, ID_FILE, m_id))
            Logger("Device").error("the device id cannot be kept: the next start will have another");
    }
    return m_id;
}

std::string SdlDevice::language() const
{
    if (auto chosen = launchParameter("language"))
        return *std::move(chosen);
    const auto [language, country] = preferred();
    // The script of Chinese depends on the country.
    return language == "zh" && !country.empty() ? language + "-" + country : language;
}

std::string SdlDevice::locale() const
{
    const auto [language, country] = preferred();
    return country.empty() ? language : language + "-" + country;
}

std::optional<std::string> launchParameter(const std::vector<std::string>& arguments, std::string_view name)
{
    for (const std::string_view argument : arguments) {
        const auto equals = std::min(argument.find('='), argument.size());
        if (argument.starts_with("--") && argument.substr(2, equals - 2) == name)
            return std::string(argument.substr(std::min(equals + 1, argument.size())));
    }
    return std::nullopt;
}

void SdlDevice::randomBytes(std::span<std::uint8_t> bytes)
{
    constexpr std::size_t AtOnce = 256; // getentropy() gives no more
    for (; !bytes.empty(); bytes = bytes.subspan(std::min(AtOnce, bytes.size())))
        if (getentropy(bytes.data(), std::min(AtOnce, bytes.size())) != 0)
            throw std::runtime_error("no secure random numbers");
}

void SdlDevice::allowScheme(std::string scheme)
{
    m_schemes.push_back(std::move(scheme));
}

bool SdlDevice::openAddress(const std::string& address)
{
    const auto colon = address.find(':');
    if (colon == address.npos)
        return false;
    const auto scheme = lowerCase(address.substr(0, colon));
    const bool isForAll = scheme == "https" || scheme == "http" || scheme == "mailto";
    const bool isAllowed = std::find(m_schemes.begin(), m_schemes.end(), scheme) != m_schemes.end();
    return (isForAll || (isAllowed && hasApp(scheme))) && launch(address);
}
