#include "link/lossy_network.h"
#include "wire/envelope.h"
#include "wire/frame.h"
#include <utility>

class LossyNetwork::Line final : public Connection {
public:
    Line(LossyNetwork& owner, const ServerAddress& address, ConnectionReports reports)
        : m_owner(owner)
        , m_reports(std::move(reports))
    {
        ++owner.awaited.count;
        const auto opened = [this, opened = m_reports.opened](bool success) { // a copy, since the call may destroy this object
            m_owner.awaited.came();
            opened(success);
        };
        m_line = owner.m_network.connect(address, {opened, [this](std::string_view bytes) { receive(bytes); }, m_reports.closed});
    }
    void send(std::string_view frame) override
    {
        constexpr char PluginRequest = 3;
        if (frame.at(4) == PluginRequest && m_owner.next != Fault::None)
            m_fault = std::exchange(m_owner.next, Fault::None);
        if (m_fault == Fault::BeforeRequest)
            cut();
        else if (m_line && m_fault != Fault::Silence) {
            ++m_owner.awaited.count;
            m_line->send(frame);
        }
    }

private:
    void receive(std::string_view bytes)
    {
        m_reader.add(bytes);
        while (const auto frame = m_reader.next()) {
            const auto* message = std::get_if<PluginMessageFrame>(&*frame);
            if (!message || decode<ReplyEnvelope>(message->record)) // otherwise it is news, for which nobody has asked
                m_owner.awaited.came();
        }
        if (m_isCut)
            return;
        if (m_fault == Fault::None)
            return m_reports.received(bytes);
        if (m_fault == Fault::HalfReply)
            m_reports.received(bytes.substr(0, bytes.size() / 2));
        if (m_fault != Fault::Silence)
            cut();
    }
    void cut()
    {
        if (std::exchange(m_isCut, true))
            return;
        m_owner.m_loop.nextFrame(m_lifetime, [this] {
            m_line.reset();
            m_reports.closed();
        });
    }

    LossyNetwork& m_owner;
    ConnectionReports m_reports;
    Lifetime m_lifetime;
    std::unique_ptr<Connection> m_line;
    FrameReader m_reader;
    Fault m_fault = Fault::None;
    bool m_isCut = false;
};

std::unique_ptr<Connection> LossyNetwork::connect(const ServerAddress& address, ConnectionReports reports)
{
    return std::make_unique<Line>(*this, address, std::move(reports));
}
