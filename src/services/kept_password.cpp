#include "services/kept_password.h"
#include "core/log.h"
#include "core/text.h"
#include "services/settings.h"
#include <algorithm>
#include <charconv>
#include <utility>

namespace {
constexpr std::size_t NAME = 8; // bytes behind the password, equal in both halves, which name the file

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

KeptPassword::KeptPassword(const SettingKey& key, Settings& settings, const AppInfo& app, Device& device, Files& files)
    : m_key(key)
    , m_settings(settings)
    , m_device(device)
    , m_files(files)
    , m_app(app)
{
}

std::string KeptPassword::fileOf(std::string_view mixture) const
{
    return "password-" + m_app.edition + "-" + std::string(mixture.substr(mixture.size() - std::min(mixture.size(), 2 * NAME)));
}

void KeptPassword::removeFile(std::string_view mixture)
{
    if (mixture.empty())
        return;
    if (const auto removed = m_files.remove(Place::Storage, fileOf(mixture)); !removed)
        Logger("KeptPassword").error("half of the old password stays: {reason}", {{"reason", removed.error()}});
}

void KeptPassword::set(const std::string& password)
{
    constexpr std::size_t Least = 128; // so that its length does not show
    if (password.empty())
        return clear();
    Bytes random(std::max(password.size() + NAME, Least), '\0'), mixed = password;
    m_device.randomBytes({reinterpret_cast<std::uint8_t*>(random.data()), random.size()});
    mixed.resize(random.size());
    mix(mixed, random);
    const auto old = m_settings.text(m_key), mixture = hexadecimal(std::as_bytes(std::span(mixed)));
    if (const auto written = m_files.write(Place::Storage, fileOf(mixture), random); !written) {
        m_unsaved = password;
        return Logger("KeptPassword").error("the password cannot be kept: {reason}", {{"reason", written.error()}});
    }
    m_unsaved.clear();
    m_settings.set(m_key, mixture);
    if (m_settings.isSaved())
        removeFile(old);
}

void KeptPassword::saveAgain()
{
    if (!m_unsaved.empty())
        set(std::exchange(m_unsaved, {}));
}

std::string KeptPassword::get() const
{
    if (!m_unsaved.empty())
        return m_unsaved;
    const auto mixture = m_settings.text(m_key);
    auto password = fromHex(mixture);
    const auto random = m_files.read(Place::Storage, fileOf(mixture));
    if (!random || random->size() != password.size())
        return "";
    mix(password, *random);
    return password.substr(0, password.find('\0'));
}

void KeptPassword::clear()
{
    m_unsaved.clear();
    const auto old = m_settings.text(m_key);
    m_settings.remove(m_key);
    removeFile(old);
}
