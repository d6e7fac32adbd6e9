#pragma once
#include "core/loop.h"
#include "platform/connection.h"
#include "platform/http.h"
#include <algorithm>

// How many answers are under way.
struct Awaited {
    void came() { count = std::max(count - 1, 0); } // An answer may come when nobody waits for it any more.
    int count = 0;
};

// The real network, until the test wants it to fail at the worst moment.
class LossyNetwork final : public Network {
public:
    enum class Fault {
        None,
        BeforeRequest, // the link is cut instead of sending the next request
        AfterRequest, // the server gets it, and its reply is lost with the link
        HalfReply,
        Silence, // nothing passes any more, but the link stands, until another is opened
    };
    LossyNetwork(Network& network, Loop& loop)
        : m_network(network)
        , m_loop(loop)
    {
    }
    std::unique_ptr<Connection> connect(const ServerAddress& address, ConnectionReports reports) override;

    Fault next = Fault::None;
    Awaited awaited;

private:
    class Line;
    Network& m_network;
    Loop& m_loop;
};

class LossyHttp final : public Http {
public:
    explicit LossyHttp(Http& http)
        : m_http(http)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override
    {
        ++awaited.count;
        return m_http.send(
            std::move(request),
            [this, done = std::move(done)](HttpResponse response) {
                awaited.came();
                if (rubbish > 0 && rubbish--)
                    response = {200, "", {}, "<html>Welcome to the hotel</html>"};
                done(std::move(response));
            },
            std::move(progress));
    }

    Awaited awaited;
    int rubbish = 0; // how many answers come from somebody else

private:
    Http& m_http;
};
