#pragma once
#include "core/log.h"
#include "services/browser/facebook_records.h"
#include <set>

// A set of ids of people in the social network, for example for a filter in one of its dialogs. A closed set cannot be changed,
// but changed copies can be made.
class FacebookUsers final {
public:
    FacebookUsers(std::set<std::string> ids = {}, bool closed = false)
        : m_ids(std::move(ids))
        , m_isClosed(closed)
    {
    }
    template <class Users> static FacebookUsers of(const Users& users, bool closed = false)
    {
        std::set<std::string> ids;
        for (const auto& user : users)
            ids.insert(user.id);
        return {std::move(ids), closed};
    }
    void addUser(const std::string& id);
    void removeUser(const std::string& id);
    FacebookUsers mergeWith(const FacebookUsers& other, bool closed = false) const;
    FacebookUsers removeUsersFrom(const FacebookUsers& other, bool closed = false) const; // a copy without those in `other`
    FacebookUsers clone(bool closed = false) const { return {m_ids, closed}; }

    bool hasUser(const std::string& id) const { return m_ids.count(id) > 0; }
    std::size_t length() const { return m_ids.size(); }
    bool empty() const { return m_ids.empty(); }
    std::vector<std::string> toArray() const { return {m_ids.begin(), m_ids.end()}; }
    std::string toArrayString() const; // "5,17"

private:
    bool mayChange() const;

    std::set<std::string> m_ids;
    bool m_isClosed;
};
