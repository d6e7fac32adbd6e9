#pragma once
#include "core/clock.h"
#include "services/rest/account_records.h"
#include "services/rest/http_calls.h"
#include "services/rest/json_fields.h"
#include <functional>
#include <string>
#include <utility>
#include <vector>

using QueryValues = std::vector<std::pair<std::string, std::string>>;

// A token together with the time at which it ends.
struct Token {
    std::string text = {};
    std::int64_t end = 0; // by the clock's uptime, in milliseconds
};

// What the last login over REST has brought.
struct RestSession {
    Token applicationToken, loginToken;
    LoginUser user;
    std::string id; // of the account's session
};

// The web services. A call is a record with `std::string path() const`, perhaps `QueryValues query() const`, and for a
// body `fields()`, or `std::string body` for one that is no JSON. Each is answered exactly once, between frames, unless its owner
// has ended; an error is as the service words it.
class RestClient {
public:
    RestClient(Http& http, const Clock& clock)
        : m_calls(http)
        , m_clock(clock)
    {
    }
    // The static token serves calls before a login, those after the application token has ended, and the logins themselves: a
    // server that has lost its data knows no other.
    void setServer(const std::string& scheme, const std::string& host, const std::string& port, std::string staticToken);

    template <class Reply> using Done = std::type_identity_t<std::function<void(Result<Reply>)>>;
    template <class Reply, class Call> void find(const Call& call, const Lifetime& owner, Done<Reply> done)
    {
        send(Method::Find, call.path(), queryOf(call), {}, owner, reader<Reply>(std::move(done)));
    }
    template <class Reply = Success, class Call> void create(const Call& call, const Lifetime& owner, Done<Reply> done)
    {
        constexpr bool UsesStaticToken = requires // such as a login: nobody is logged in yet
        {
            Call::USES_STATIC_TOKEN;
        };
        send(UsesStaticToken ? Method::CreateWithStaticToken : Method::Create, call.path(), queryOf(call), writer(call), owner,
            reader<Reply>(std::move(done)));
    }
    template <class Reply = Success, class Call> void update(const Call& call, const Lifetime& owner, Done<Reply> done)
    {
        send(Method::Update, call.path(), queryOf(call), writer(call), owner, reader<Reply>(std::move(done)));
    }
    template <class Reply = Success, class Call> void destroy(const Call& call, const Lifetime& owner, Done<Reply> done)
    {
        send(Method::Destroy, call.path(), queryOf(call), {}, owner, reader<Reply>(std::move(done)));
    }

    // From now on all calls are made for whoever has logged in with this.
    void begin(const LoginReply& login);
    const RestSession& session() const { return m_session; }
    void setApplicationToken(std::string text, std::int64_t timeToLive);
    std::int64_t applicationTokenLeft() const; // milliseconds; 0: none, or it has ended
    // Gets a new token when a service refuses the one that was sent. The refused calls then go out once more.
    // `done` must be called in any case, whether there is a new token or not.
    using Renewal = std::function<void(std::function<void()> done)>;
    void setRenewal(Renewal renewal) { m_renew = std::move(renewal); }

private:
    enum class Method { Find, Create, CreateWithStaticToken, Update, Destroy };
    struct Outgoing {
        Method method;
        std::string path;
        QueryValues query;
        std::string body;
        bool isSecond = false; // its first token was refused
    };
    struct Body {
        std::function<void(Json&)> write; // none: the body is `text`
        std::string text;
    };
    using Answer = std::function<void(Result<const Json*>)>;
    template <class Call> static QueryValues queryOf(const Call& call)
    {
        if constexpr (requires { call.query(); })
            return call.query();
        else
            return {};
    }
    template <class Call> static Body writer(const Call& call)
    {
        if constexpr (requires { call.body; })
            return {{}, call.body};
        else if constexpr (requires { Call::fields(); })
            return {[&call](Json& json) { writeJson(json, call); }, {}};
        else
            return {{}, "{}"};
    }
    template <class Reply> static Answer reader(Done<Reply> done)
    {
        return [done = std::move(done)](const Result<const Json*>& json) {
            if (!json)
                return done(Failure{json.error(), json.isRefused()});
            Reply reply{};
            readJson(**json, reply);
            done(std::move(reply));
        };
    }
    void send(Method method, const std::string& path, QueryValues query, const Body& body, const Lifetime& owner, Answer answer);
    HttpRequest requestOf(const Outgoing& call) const;
    void send(const Outgoing& call, const Lifetime& owner, Answer answer);
    const std::string& token() const;

    HttpCalls m_calls;
    const Clock& m_clock;
    std::string m_root, m_staticToken;
    RestSession m_session;
    Renewal m_renew;
};
