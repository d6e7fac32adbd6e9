#pragma once
#include "practice/game/requests.h"
#include "practice/switches/switches.h"
#include "practice/web/account_services.h"
#include "practice/web/content_services.h"
#include "practice/web/files.h"
#include "practice/web/social_network.h"
#include "practice/web/store_services.h"
#include <deque>

namespace practice {
// Answers all requests on the HTTP port.
class WebServices {
public:
    WebServices(Casino& casino, Requests& requests, GameServer& game);

    void setAddresses(const Address& web, const Address& game);
    void handle(IncomingRequest request, WebAnswer answer);

private:
    // Who may call a service: anybody with the static token, the user whom the call names with a token of his own, or members
    // by the rules of the social network.
    enum class Access { Anybody, User, Member };
    struct Service {
        std::string method;
        std::vector<std::string> path; // "{}" stands for the id of the user
        Access access;
        std::function<Json(const Call&)> carryOut;
    };
    template <class Object>
    void add(
        Access access, std::string_view method, std::string_view path, Object& object, Json (Object::*carryOut)(const Call&));
    void respond(IncomingRequest request, WebAnswer answer); // at once, unless a test has asked for a fault
    void respondToNext(Long pause); // of the slow calls, after so many ms
    WebReply answerTo(const IncomingRequest& request);
    WebReply serve(const IncomingRequest& request); // throws what makes it fail
    // Returns who makes the call, and throws a CallFailure if he may not.
    Long userFor(const Service& service, const Call& call);

    Casino& m_casino;
    Campaign m_campaign;
    SocialNetwork m_network;
    AccountServices m_accounts;
    BillingService m_billing;
    StoreServices m_store;
    ContentServices m_content;
    FileService m_files;
    Switches m_switches;
    std::vector<Service> m_services;
    // Calls that may have to check a password, which takes long. They are carried out one by one, and the addresses of the
    // clients take turns. After each call, everybody else is served for as long as it has taken.
    std::map<std::string, std::deque<Loop::Task>> m_slowCalls; // by address
    std::string m_lastClient; // the address that has had its turn
    Timer m_nextCall;
    Lifetime m_lifetime;
};
}
