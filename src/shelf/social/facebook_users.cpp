#include "shelf/social/facebook_users.h"

bool FacebookUsers::mayChange() const
{
    if (m_isClosed)
        Logger("FacebookUsers").warn("Cannot modify the filter -- it is a closed instance");
    return !m_isClosed;
}

void FacebookUsers::addUser(const std::string& id)
{
    if (mayChange())
        m_ids.insert(id);
}
void FacebookUsers::removeUser(const std::string& id)
{
    if (mayChange())
        m_ids.erase(id);
}

FacebookUsers FacebookUsers::mergeWith(const FacebookUsers& other, bool closed) const
{
    auto ids = m_ids;
    ids.insert(other.m_ids.begin(), other.m_ids.end());
    return {std::move(ids), closed};
}
FacebookUsers FacebookUsers::removeUsersFrom(const FacebookUsers& other, bool closed) const
{
    auto ids = m_ids;
    std::erase_if(ids, [&](const std::string& id) { return other.hasUser(id); });
    return {std::move(ids), closed};
}

std::string FacebookUsers::toArrayString() const
{
    std::string text;
    for (const auto& id : m_ids)
        text += (text.empty() ? "" : ",") + id;
    return text;
}
