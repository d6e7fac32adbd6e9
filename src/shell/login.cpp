#include "shell/login.h"
#include "core/text_keys.h"
#include "kit/loading_screen.h"

void Login::start(LoggedIn done)
{
    m_done = std::move(done);
    const auto kind = m_services.settings.text(Setting::AUTHENTICATION_TYPE);
    connect(kind.empty() ? std::string(AuthenticationType::GUEST) : kind);
}

void Login::logOut(LoggedIn done)
{
    m_done = std::move(done);
    m_services.settings.remove(Setting::AUTHENTICATION_TYPE);
    connect(AuthenticationType::GUEST);
}

void Login::connect(std::string_view kind)
{
    if (!m_connecting)
        m_connecting
            = &m_services.windows.add<ConnectingScreen>(m_services.resources, m_services.texts.get(GeneralUIMessage::CONNECTING));
    m_services.settings.set(Setting::AUTHENTICATION_TYPE, kind);
    m_services.connection.connect(kind, m_lifetime, [this](bool success) { connected(success); });
}

void Login::connected(bool success)
{
    if (!success)
        return;
    std::exchange(m_connecting, nullptr)->remove();
    if (const auto done = std::exchange(m_done, nullptr))
        done();
}
