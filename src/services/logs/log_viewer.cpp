#include "services/logs/log_viewer.h"
#include "core/text.h"
#include <cstdlib>
#include <fmt/format.h>

namespace {
std::string element(std::string_view name, std::string_view attribute, std::string_view content)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const auto first = std::min(content.find_first_not_of(Blanks), content.size()); // the end if there are only blanks
    content = content.substr(first, content.find_last_not_of(Blanks) + 1 - first);
    if (content.empty())
        return fmt::format("<{}{}/>", name, attribute);
    const auto text = replaceAll(replaceAll(replaceAll(content, "&", "&amp;"), "<", "&lt;"), ">", "&gt;");
    return fmt::format("<{0}{1}>{2}</{0}>", name, attribute, text);
}
}

std::string viewerMessage(const LogRecord& record)
{
    const auto text = fmt::format("[{}] {}", record.category, record.message);
    const auto key = fmt::format(" key=\"{}\"", levelWord(record.level));
    auto message = element("showMessage", key, text);
    if (const auto end = text.find('\n'); end != text.npos)
        message = fmt::format("<showFoldMessage{}>\n  {}\n  {}\n</showFoldMessage>", key,
            element("title", "", text.substr(0, end)), element("message", "", text.substr(end + 1)));
    return "!SOS" + message + "\n" + '\0';
}

LogViewer::LogViewer(Network& network, std::string_view address, LogLevel level)
    : LogTarget(level)
    , m_network(network)
{
    const auto colon = address.find(':');
    if (colon != 0)
        m_host = address.substr(0, colon);
    if (colon != address.npos && colon + 1 < address.size())
        m_port = std::atoi(std::string(address.substr(colon + 1)).c_str());
    start("LogViewer");
}

LogViewer::~LogViewer()
{
    stop();
}

void LogViewer::write(const LogRecord& record)
{
    if (m_isOpen)
        return m_connection->send(viewerMessage(record));
    if (!m_waiting)
        return;
    *m_waiting += viewerMessage(record);
    if (!std::exchange(m_isAsked, true)) // set before connect(), which may log something itself
        m_connection = m_network.connect({m_host, m_port, Encryption::None},
            {.opened = [this](bool success) { connected(success); },
                .received = [](auto) {},
                .closed = [this] { m_isOpen = false; }});
}

void LogViewer::connected(bool success)
{
    m_isOpen = success;
    const auto waiting = std::exchange(m_waiting, std::nullopt);
    if (success)
        return m_connection->send(*waiting);
    stop();
    Logger("LogViewer").warn("no log viewer answers at {host}:{port}", {{"host", m_host}, {"port", m_port}});
}
