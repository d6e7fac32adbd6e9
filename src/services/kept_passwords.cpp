#include "services/kept_passwords.h"
#include "core/log.h"
#include "core/text.h"
#include "services/settings.h"
#include <algorithm>
#include <charconv>

namespace {
// Zeros follow the password before it is mixed. So the mixture and the random bytes end alike, and this end names the file.
constexpr std::size_t NAME_BYTES = 8;

const Logger& passwordLog()
{
    static const Logger logger("KeptPasswords");
    return logger;
}

void mix(Bytes& bytes, const Bytes& others)
{
    std::transform(bytes.begin(), bytes.end(), others.begin(), bytes.begin(), [](char a, char b) { return char(a ^ b); });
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

std::string KeptPasswords::fileOf(std::string_view mixture) const
{
    return "password-" + m_app.edition + "-"
        + std::string(mixture.substr(mixture.size() - std::min(mixture.size(), 2 * NAME_BYTES)));
}

bool KeptPasswords::set(const SettingKey& key, const std::string& password)
{
    constexpr std::size_t Step = 128; // the size is a multiple of this, so that the length of the password does not show
    const auto old = m_settings.text(key);
    if (password.empty()) {
        m_settings.remove(key);
    } else {
        Bytes random((password.size() + NAME_BYTES + Step - 1) / Step * Step, '\0'), mixed = password;
        m_device.randomBytes({reinterpret_cast<std::uint8_t*>(random.data()), random.size()});
        mixed.resize(random.size());
        mix(mixed, random);
        const auto mixture = hexadecimal(std::as_bytes(std::span(mixed)));
        if (const auto written = m_files.write(Place::Storage, fileOf(mixture), random); !written) {
            passwordLog().error("the password cannot be kept: {reason}", {{"reason", written.error()}});
            return false;
        }
        m_settings.set(key, mixture);
    }
    if (!old.empty() && m_settings.isSaved()) // else the file of the settings still needs the old half
        if (const auto removed = m_files.remove(Place::Storage, fileOf(old)); !removed)
            passwordLog().error("half of the old password stays: {reason}", {{"reason", removed.error()}});
    return true;
}

void KeptPasswords::destroy(const SettingKey& key)
{
    static_cast<void>(m_files.remove(Place::Storage, fileOf(m_settings.text(key)))); // set() tries again, and tells a failure
}

std::string KeptPasswords::get(const SettingKey& key) const
{
    const auto mixture = m_settings.text(key);
    auto password = fromHex(mixture);
    const auto random = m_files.read(Place::Storage, fileOf(mixture));
    if (!random || random->size() != password.size())
        return "";
    mix(password, *random);
    return password.substr(0, password.find('\0'));
}
