#include "shell/word_given.h"
#include "account/text_keys.h"
#include "kit/text_keys.h"
#include "shell/services.h"
#include "testing/person.h"
#include <nlohmann/json.hpp>

bool WordGiven::asked(const HttpRequest& request)
{
    const auto asks = [&](const char* path) { return request.url.find(path) != std::string::npos; };
    const auto body = Json::parse(request.body, nullptr, false);
    if (asks("/v2/login")) {
        m_tried = {body["identifier"], body["context"]};
        return false;
    }
    Login wanted;
    if (asks("/passwords"))
        wanted = {m_server.emailOf(std::atoll(&request.url[request.url.find("/accounts/") + 10])), body["newPassword"]};
    else if (asks("/external/1/0"))
        wanted = {body["email"], body["password"]};
    else if (asks("/v1/accounts") && body["emailAddress"].get_ref<const std::string&>().find('@') != std::string::npos)
        wanted = {body["emailAddress"], body["externalPassword"]};
    if (wanted == Login())
        return false;
    wanted.path = request.url.substr(0, request.url.find('?'));
    if (wanted == m_wanted && m_isInDoubt) // the same once more
        return true;
    m_wasThere = m_server.opens(wanted.email, wanted.password);
    m_wanted = std::move(wanted);
    return true;
}

bool WordGiven::hasHappened()
{
    return !m_wasThere && m_server.opens(m_wanted.email, m_wanted.password);
}

void WordGiven::read(Services& services)
{
    using namespace LoginMessage;
    const auto& identity = services.identity;
    const auto& texts = services.texts;
    std::set<std::string> all;
    for (const Node* layer : {&static_cast<Node&>(services.entrance), &static_cast<Node&>(services.popups)})
        for (const auto* label : allOf<Label>(*layer))
            all.insert(label->text());
    const auto isNew = [&](const std::string& text) { return all.contains(text) && !m_told.contains(text); };
    const auto isTold = [&](std::string_view key) { return isNew(texts.get(key)); };
    const bool isDone
        = isTold(NOLVAR_CHANGEPW_SUCCESS) || isNew(texts.get(NEW_LOGIN, {{std::string(Placeholder::EMAIL), identity.email}}));
    const bool isRefused = isTold(FAILURE_NOLVAR_CREATE) || isTold(FAILURE_NOLVAR_CHANGEPW);
    const bool hasLetHimIn = m_told.contains(texts.get(NOLVAR_CREATE_BUTTON)) && services.entrance.children().empty()
        && identity.email == m_wanted.email;
    if (isDone && (!m_isStale || hasHappened()))
        CHECK((m_server.opens(identity.email, identity.password())
            || (identity.change() && m_server.opens(identity.email, identity.change()->wanted.password)))); // which is on its way
    if (isDone && !m_typed.empty())
        CHECK(m_server.opens(identity.email, m_typed));
    if (isDone || isRefused)
        m_typed.clear();
    if (isRefused)
        CHECK_FALSE(hasHappened());
    if (isTold(FAILURE_NOLVAR_LOGIN_OTHER))
        CHECK_FALSE(m_server.opens(m_tried.email, m_tried.password));
    const bool hasLeft = services.connectionFlow.isLoggedOut() && !all.contains(texts.get(NO_ANSWER)); // to log in as he likes
    m_isInDoubt = isTold(NO_ANSWER) || (m_isInDoubt && !isDone && !isRefused && !hasLetHimIn && !hasLeft);
    m_told = std::move(all);
}

void WordGiven::changedElsewhere()
{
    m_isInDoubt = false;
    m_isStale = true;
    m_typed.clear();
    m_wanted = m_tried = {};
}

void WordGiven::settled(std::int64_t userId)
{
    CHECK_FALSE((m_isInDoubt && hasHappened() && m_server.emailOf(userId) == m_wanted.email));
}
