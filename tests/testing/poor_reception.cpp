#include "testing/poor_reception.h"

class PoorReception::Call final : public HttpCall {
public:
    Call(PoorReception& owner, HttpRequest request, Done done, Progress progress)
        : m_owner(owner)
    {
        const bool isOfAccount
            = request.url.find("/accountService") != request.url.npos || request.url.find("/routerService") != request.url.npos;
        const auto fault = isOfAccount ? owner.next() : Fault::None;
        if (fault == Fault::NoReception || fault == Fault::Refused) {
            owner.loop().nextFrame(m_lifetime, [fault, done = std::move(done)] {
                done(fault == Fault::Refused ? HttpResponse{500, "", {}, "{}"} : HttpResponse{0, "no reception", {}, ""});
            });
            return;
        }
        m_owner.m_awaited.insert(this);
        m_call = owner.m_phone.http().send(
            std::move(request),
            [this, fault, done = std::move(done)](HttpResponse response) {
                m_owner.m_awaited.erase(this);
                if (fault == Fault::None)
                    done(std::move(response));
            },
            std::move(progress));
    }
    ~Call() override { m_owner.m_awaited.erase(this); }

private:
    PoorReception& m_owner;
    Lifetime m_lifetime;
    std::unique_ptr<HttpCall> m_call;
};

class PoorReception::Line final : public Connection {
public:
    Line(PoorReception& owner, const ServerAddress& address, ConnectionReports reports)
        : m_owner(owner)
        , m_reports(std::move(reports))
    {
        m_owner.m_line = this;
        m_owner.m_awaited.insert(this);
        m_line = owner.m_phone.network().connect(address,
            {[this](bool success) {
                 heard();
                 m_isOpen = success;
                 m_reports.opened(success);
             },
                [this](std::string_view bytes) {
                    heard();
                    if (!m_isDeaf)
                        m_reports.received(bytes);
                },
                [this] {
                    heard();
                    m_reports.closed();
                }});
    }
    ~Line() override
    {
        heard();
        if (m_owner.m_line == this)
            m_owner.m_line = nullptr;
    }
    void send(std::string_view frame) override
    {
        const auto fault = m_owner.next();
        m_isDeaf |= fault == Fault::LostAnswer;
        if (fault == Fault::NoReception || fault == Fault::Refused)
            return cut();
        m_owner.m_awaited.insert(this); // every frame has its answer
        m_line->send(frame);
    }
    void cut()
    {
        heard();
        m_owner.loop().nextFrame(m_lifetime, [this] {
            m_line.reset();
            m_isOpen ? m_reports.closed() : m_reports.opened(false);
        });
    }

private:
    void heard() { m_owner.m_awaited.erase(this); }

    PoorReception& m_owner;
    ConnectionReports m_reports;
    Lifetime m_lifetime;
    std::unique_ptr<Connection> m_line;
    bool m_isOpen = false, m_isDeaf = false;
};

void PoorReception::cut()
{
    if (m_line)
        m_line->cut();
}

std::unique_ptr<HttpCall> PoorReception::send(HttpRequest request, Done done, Progress progress)
{
    return std::make_unique<Call>(*this, std::move(request), std::move(done), std::move(progress));
}

std::unique_ptr<Connection> PoorReception::connect(const ServerAddress& address, ConnectionReports reports)
{
    return std::make_unique<Line>(*this, address, std::move(reports));
}
