#include "practice/web/services.h"
#include "practice/secrets.h"
#include "practice/web/form.h"
#include "practice/web/packing.h"
#include <iostream>

namespace practice {
namespace {
constexpr std::size_t WORTH_PACKING = 1000; // bytes
constexpr std::size_t MOST_TEXT = 16384; // bytes of a body besides its picture. More would keep other players waiting.

std::vector<std::string> segmentsOf(std::string_view path)
{
    std::vector<std::string> segments;
    for (std::size_t from = 1; from <= path.size();) {
        const auto end = std::min(path.find('/', from), path.size());
        segments.emplace_back(path.substr(from, end - from));
        from = end + 1;
    }
    return segments;
}

std::string textOf(const Json& json)
{
    // Players may send names that are no valid text, at which dump() would throw.
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}
WebReply failed(const CallFailure& failure)
{
    return {failure.status, textOf({{"message", failure.message}, {"details", Json::array()}})};
}

bool fits(const std::vector<std::string>& pattern, const std::vector<std::string>& path)
{
    return std::equal(pattern.begin(), pattern.end(), path.begin(), path.end(),
        [](const auto& expected, const auto& segment) { return expected == "{}" || expected == segment; });
}

// Whether there are more levels than these, or more than 500 entries in one place. To walk through thousands of levels would use
// up the stack, and to save thousands of entries would keep other players waiting.
bool isTooLarge(const Json& json, int levels)
{
    return json.is_structured()
        && (levels == 0 || json.size() > 500
            || std::any_of(json.begin(), json.end(), [levels](const Json& inner) { return isTooLarge(inner, levels - 1); }));
}

Call callFrom(const IncomingRequest& request)
{
    Call call{request, Json::object(), {}};
    const bool hasForm = isForm(request);
    if (hasForm)
        readForm(call);
    if (request.body.size() - call.file.bytes.size() > MOST_TEXT)
        throw CallFailure{413, "The body is too long."};
    if (!hasForm && !request.body.empty())
        call.body = Json::parse(request.body);
    if (!call.body.is_object() || isTooLarge(call.body, 50))
        throw CallFailure{400, "The body must be an object of at most 50 levels, with at most 500 entries in each list."};
    return call;
}
}

template <class Object>
void WebServices::add(
    Access access, std::string_view method, std::string_view path, Object& object, Json (Object::*carryOut)(const Call&))
{
    m_services.push_back({std::string(method), segmentsOf(path), access,
        [&object, carryOut](const Call& call) { return (object.*carryOut)(call); }});
}

WebServices::WebServices(Casino& casino, Requests& requests, GameServer& game)
    : m_casino(casino)
    , m_campaign(casino.settings.hasSale ? Campaign::always() : Campaign())
    , m_network(casino.loop.clock())
    , m_accounts(casino, requests.notices, m_network)
    , m_billing(casino)
    , m_store(casino, requests.notices, m_campaign, m_billing)
    , m_content(casino, requests.notices)
    , m_files(casino.settings, m_campaign)
    , m_switches(casino, requests, game, m_campaign, m_network)
    , m_nextCall(casino.loop)
{
    // In the paths, 3 is this application, 4 the devices' shop, and external/1 an account with a name and a password.
    constexpr auto Anybody = Access::Anybody, User = Access::User, Member = Access::Member;
    add(Anybody, "POST", "/accountService/v2/login", m_accounts, &AccountServices::login);
    add(Anybody, "POST", "/accountService/v1/accounts", m_accounts, &AccountServices::create);
    add(User, "PUT", "/accountService/v1/accounts/{}/external/1/0", m_accounts, &AccountServices::upgrade);
    add(User, "PUT", "/accountService/v1/accounts/{}/external/1/passwords", m_accounts, &AccountServices::changePassword);
    add(User, "POST", "/accountService/v1/devices", m_accounts, &AccountServices::registerDevice);
    add(User, "GET", "/routerService/v1/gameserver/3", m_accounts, &AccountServices::route);
    add(User, "GET", "/storeService/v1/store/3", m_store, &StoreServices::catalogue);
    add(User, "GET", "/storeService/v1/store/3/saleStatus", m_store, &StoreServices::saleStatus);
    add(User, "POST", "/storeService/v1/store/3/giftcard/{}", m_store, &StoreServices::giftCard);
    add(User, "POST", "/storeService/v1/orders/{}/4", m_store, &StoreServices::order);
    add(Anybody, "POST", "/billingService/v1/products", m_billing, &BillingService::products);
    add(Anybody, "POST", "/billingService/v1/buy", m_billing, &BillingService::buy);
    add(Anybody, "POST", "/billingService/v1/purchases", m_billing, &BillingService::purchases);
    add(Anybody, "POST", "/billingService/v1/consume", m_billing, &BillingService::consume);
    add(User, "GET", "/contentService/v1/events/OnStoreOpen/app/3", m_store, &StoreServices::banner);
    add(Anybody, "POST", "/contentService/v1/strings", m_content, &ContentServices::texts);
    add(Anybody, "POST", "/contentService/v2/strings", m_content, &ContentServices::textsWithOverlays);
    add(Anybody, "POST", "/loggingService/v1/clientActions", m_content, &ContentServices::logAction);
    add(User, "POST", "/promotionService/v1/redeemPromoCodes", m_content, &ContentServices::redeemPromoCode);
    add(User, "POST", "/promotionService/v1/inviteFriends", m_content, &ContentServices::inviteFriends);
    add(User, "GET", "/tickerService/v1/localizedTickers", m_content, &ContentServices::tickers);
    add(Member, "POST", "/me/session", m_network, &SocialNetwork::logIn);
    add(Member, "POST", "/me/feed", m_network, &SocialNetwork::post);
    add(Member, "POST", "/me/photos", m_network, &SocialNetwork::addPhoto);
}

void WebServices::setAddresses(const Address& web, const Address& game)
{
    // If both servers listen at one host, which may be 0.0.0.0, clients find the game server where they have found this one.
    m_accounts.gameHost = game.host == web.host ? "" : game.host;
}

void WebServices::handle(IncomingRequest request, WebAnswer answer)
{
    if (!request.path.starts_with("/accountService/"))
        return respond(std::move(request), std::move(answer));
    auto& calls = m_slowCalls[request.client];
    calls.push_back([this, request = std::move(request), answer = std::move(answer)] { respond(request, answer); });
    if (!m_nextCall.isRunning())
        respondToNext(0);
}

void WebServices::respondToNext(Long pause)
{
    m_nextCall.once(pause, [this] {
        if (m_slowCalls.empty())
            return;
        auto next = m_slowCalls.upper_bound(m_lastClient);
        if (next == m_slowCalls.end())
            next = m_slowCalls.begin();
        m_lastClient = next->first;
        const auto call = std::move(next->second.front());
        next->second.pop_front();
        if (next->second.empty())
            m_slowCalls.erase(next);
        const Long start = m_casino.loop.clock().now();
        call();
        respondToNext(std::min<Long>(m_casino.loop.clock().now() - start, 1000)); // it is hours when the machine has slept
    });
}

void WebServices::respond(IncomingRequest request, WebAnswer answer)
{
    const auto fault = m_casino.faults.nextService(request.path);
    if (!fault)
        return answer(answerTo(request));
    const auto late = [this, fault, request = std::move(request), answer = std::move(answer)] {
        if (fault->status == 0)
            return answer(answerTo(request));
        if (fault->isCarriedOut)
            answerTo(request);
        answer(failed({fault->status, "This service is out of order."}));
    };
    if (fault->delay > 0)
        m_casino.loop.after(fault->delay, m_lifetime, late);
    else
        late();
}

WebReply WebServices::serve(const IncomingRequest& request)
{
    auto call = callFrom(request);
    const auto path = segmentsOf(request.path);
    if (m_casino.settings.hasSwitches && request.method == "POST" && path.size() == 2 && path[0] == "practice")
        return {200, m_switches.turn(path[1], call).dump()};
    for (const auto& service : m_services)
        if (service.method == request.method && fits(service.path, path)) {
            for (std::size_t i = 0; i < path.size(); ++i)
                if (service.path[i] == "{}")
                    call.usersInPath.push_back(path[i]);
            call.user = userFor(service, call);
            Sessions::Transaction transaction(m_casino.sessions);
            WebReply reply{200, textOf(service.carryOut(call))};
            transaction.commit();
            if (canUnpack(request, "gzip") && reply.body.size() > WORTH_PACKING)
                usePacked(reply, gzip(reply.body));
            return reply;
        }
    if (request.method == "GET" || request.method == "HEAD")
        return m_files.answerTo(request);
    throw CallFailure{404, "There is no such service."};
}

WebReply WebServices::answerTo(const IncomingRequest& request)
{
    try {
        return serve(request);
    } catch (const CallFailure& failure) {
        // The failure has no message if the call has no token.
        return failure.status == 401 && failure.message.empty()
            ? WebReply{401, "Credentials are required to access this resource.", "text/plain"}
            : failed(failure);
    } catch (const Json::exception&) {
        return failed({400, "The body cannot be read."});
    } catch (const std::exception& fault) {
        std::cerr << request.path << ": " << fault.what() << "\n";
        return failed({500, "The server has a fault."});
    }
}

Long WebServices::userFor(const Service& service, const Call& call)
{
    if (service.access == Access::Member)
        return 0;
    const auto& query = call.request.query;
    const auto token = query.find("X_ApplicationToken");
    if (token == query.end() || token->second.empty())
        throw CallFailure{401, ""};
    const auto user = m_casino.accounts.userOf(token->second);
    if (service.access == Access::Anybody && (user || isSame(token->second, m_casino.settings.staticToken)))
        return user.value_or(0);
    if (!user)
        throw CallFailure{401, "The token is unknown or has expired."};

    auto named = call.usersInPath;
    for (const char* const name : {"userId", "accountId"}) {
        if (const auto found = query.find(name); found != query.end())
            named.push_back(found->second);
        if (call.body.contains(name))
            named.push_back(std::to_string(call.number(name)));
    }
    if (std::any_of(named.begin(), named.end(), [&](const auto& each) { return each != std::to_string(*user); }))
        throw CallFailure{403, "The token belongs to another player."};
    return *user;
}
}
