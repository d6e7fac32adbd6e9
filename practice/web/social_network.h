#pragma once
#include "core/clock.h"
#include "practice/web/call.h"

namespace practice {
// The social network that the practice page belongs to: everybody is a member who says so.
class SocialNetwork {
public:
    explicit SocialNetwork(const Clock& clock);

    Json logIn(const Call& call);
    Json post(const Call& call);
    Json addPhoto(const Call& call);

    // Returns the member who has this token; empty: it is no token, or has expired.
    std::optional<std::string> memberOf(std::string_view token) const;
    Json change(const Call& call); // for tests; returns what members have shared

private:
    std::string sharer(const Call& call) const;
    Json keep(Json shared);

    const Clock& m_clock;
    std::string m_key; // signs the tokens
    Long m_life = 2 * 3600; // of a token, in s
    Json m_shared = Json::array();
};
}
