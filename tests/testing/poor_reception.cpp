#include "testing/poor_reception.h"

class PoorReception::Call final : public HttpCall {
public:
    Call(PoorReception& owner, HttpRequest request, Done done)
    {
        const bool isArt = request.url.find("Service/") == request.url.npos && request.url.find(".json") == request.url.npos;
        if (!isArt)
            owner.overhear(request);
        const auto fault = isArt ? Fault::None : owner.next(request.url);
        const int patience = 1000 * request.idleSeconds; // after so many milliseconds without an answer the client gives up
        const int time = fault == Fault::LateAnswer ? patience * 2 / 3 : fault == Fault::LostAnswer ? patience : 0;
        const auto response = responseTo(owner, std::move(request), fault);
        owner.loop().after(time, m_lifetime, [response, done = std::move(done)] { done(response); });
    }

private:
    static HttpResponse responseTo(PoorReception& owner, HttpRequest request, Fault fault)
    {
        const HttpResponse none{0, "no answer", {}, ""};
        switch (fault) {
        case Fault::NoReception:
            return none;
        case Fault::Refused:
            return {500, "", {}, "{}"};
        case Fault::RefusedForNow:
            return {401, "", {}, R"({"message":"Not now."})"};
        case Fault::BlockedByNetwork:
            return {403, "", {}, "<html>This page is blocked.</html>"};
        case Fault::EmptyAnswer:
            return {200, "", {}, ""};
        case Fault::LostAnswer:
            owner.answerTo(std::move(request)); // the server carries it out
            return none;
        case Fault::None:
        case Fault::LateAnswer:
            break;
        }
        return owner.answerTo(std::move(request));
    }

    Lifetime m_lifetime;
};

class PoorReception::Line final : public Connection {
public:
    Line(PoorReception& owner, ConnectionReports reports)
        : m_owner(owner)
        , m_reports(std::move(reports))
    {
        m_owner.m_line = this;
        const auto end = std::make_shared<ServerEnd>();
        m_end = end;
        end->hear = m_lifetime.bind([this](const std::string& frame) {
            later([this, frame] {
                if (!m_isDeaf)
                    m_reports.received(frame);
            });
        });
        end->lose = m_lifetime.bind([this] {
            if (!std::exchange(m_isLost, true))
                later([this] { m_isOpen ? m_reports.closed() : m_reports.opened(false); });
        });
        m_owner.m_server->game.opened(end);
        later([this] {
            m_isOpen = !m_isLost;
            if (m_isOpen)
                m_reports.opened(true);
        });
    }
    ~Line() override
    {
        m_lifetime.end();
        cut();
        if (m_owner.m_line == this)
            m_owner.m_line = nullptr;
    }
    void send(std::string_view frame) override
    {
        const auto fault = m_owner.next({});
        // These faults hold the answer back, and on a stream nothing overtakes it.
        m_isDeaf |= fault == Fault::LateAnswer || fault == Fault::LostAnswer;
        const auto end = m_end.lock();
        if (fault == Fault::NoReception || fault == Fault::Refused)
            cut();
        else if (end)
            m_owner.m_server->game.received(*end, frame);
    }
    void cut()
    {
        if (const auto end = m_end.lock())
            m_owner.m_server->game.closed(*end);
    }

private:
    struct ServerEnd final : practice::GameLink {
        ~ServerEnd() override { lose(); } // the link ends with the server
        void send(std::string frame) override { hear(frame); }
        void close() override { lose(); }
        bool isWebSocket() const override { return false; }

        std::function<void(const std::string& frame)> hear;
        std::function<void()> lose;
    };
    void later(Loop::Task task) { m_owner.loop().nextFrame(m_lifetime, std::move(task)); }

    PoorReception& m_owner;
    ConnectionReports m_reports;
    Lifetime m_lifetime;
    std::weak_ptr<ServerEnd> m_end;
    bool m_isOpen = false, m_isDeaf = false, m_isLost = false;
};

void PoorReception::cut()
{
    if (m_line)
        m_line->cut();
}

std::unique_ptr<HttpCall> PoorReception::send(HttpRequest request, Done done, Progress)
{
    return std::make_unique<Call>(*this, std::move(request), std::move(done));
}

std::unique_ptr<Connection> PoorReception::connect(const ServerAddress&, ConnectionReports reports)
{
    return std::make_unique<Line>(*this, std::move(reports));
}

HttpResponse PoorReception::answerTo(HttpRequest request)
{
    practice::IncomingRequest asked{.method = request.method, .body = std::move(request.body)};
    for (const auto& [name, value] : request.headers)
        if (name == "X-HTTP-Method-Override")
            asked.method = value;
    const auto server = request.url.find("//") + 2, target = request.url.find('/', server);
    asked.setAddress(std::string_view(request.url).substr(server, target - server), std::string_view(request.url).substr(target));
    HttpResponse response;
    m_server->web.handle(std::move(asked), [&](practice::WebReply reply) {
        response = {reply.status, "", {}, std::move(reply.body)};
    });
    m_server->loop.turn(); // calls that may have to check a password wait for it
    return response;
}
