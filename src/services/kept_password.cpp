#include "services/kept_password.h"
#include "core/log.h"
#include "services/settings.h"
#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace {
void mix(Bytes& bytes, const Bytes& others)
{
    std::transform(bytes.begin(), bytes.end(), others.begin(), bytes.begin(), [](char a, char b) { return char(a ^ b); });
}

std::string toHex(const Bytes& bytes)
{
    std::string hex;
    for (const char byte : bytes)
        hex += fmt::format("{:02x}", static_cast<unsigned char>(byte));
    return hex;
}
Bytes fromHex(const std::string& hex)
{
    Bytes bytes(hex.size() / 2, '\0');
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        unsigned char byte = 0;
        std::from_chars(&hex[2 * i], &hex[2 * i] + 2, byte, 16);
        bytes[i] = char(byte);
    }
    return bytes;
}
}

KeptPassword::KeptPassword(Settings& settings, const AppInfo& app, Device& device, Files& files)
    : m_settings(settings)
    , m_device(device)
    , m_files(files)
    , m_file("password-" + app.edition)
{
}

void KeptPassword::set(const std::string& password)
{
    constexpr std::size_t Least = 128; // so that its length does not show
    clear();
    if (password.empty())
        return;
    Bytes random(std::max(password.size(), Least), '\0'), mixed = password;
    m_device.randomBytes({reinterpret_cast<std::uint8_t*>(random.data()), random.size()});
    mixed.resize(random.size());
    mix(mixed, random);
    if (m_files.write(Place::Storage, m_file, random))
        m_settings.set(Setting::NOLVAR_MIXED_PASSWORD, toHex(mixed));
}

std::string KeptPassword::get() const
{
    auto password = fromHex(m_settings.text(Setting::NOLVAR_MIXED_PASSWORD));
    const auto random = m_files.read(Place::Storage, m_file);
    if (!random || random->size() != password.size())
        return "";
    mix(password, *random);
    return password.substr(0, password.find('\0'));
}

void KeptPassword::clear()
{
    m_settings.remove(Setting::NOLVAR_MIXED_PASSWORD);
    if (const auto removed = m_files.remove(Place::Storage, m_file); !removed)
        Logger("KeptPassword").error("half of the old password stays: {reason}", {{"reason", removed.error()}});
}
