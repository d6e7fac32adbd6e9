#include "practice/web/social_network.h"
#include "practice/secrets.h"

namespace practice {
SocialNetwork::SocialNetwork(const Clock& clock)
    : m_clock(clock)
    , m_key(randomHex())
{
}

Json SocialNetwork::logIn(const Call& call)
{
    const auto member = call.shortText("member");
    if (member.empty())
        throw CallFailure{400, "Who are you?"};
    // The token is "PROOF:END:MEMBER", with the time of its end in ms.
    const auto claim = std::to_string(m_clock.sinceEpoch() + m_life * 1000) + ":" + member;
    const auto proof = signature(claim, m_key);
    return {{"accessToken", proof + ":" + claim}, {"expiresIn", std::to_string(m_life)}, {"signedRequest", proof},
        {"userID", member}};
}

std::optional<std::string> SocialNetwork::memberOf(std::string_view token) const
{
    const auto end = std::min(token.find(':'), token.size());
    const auto proof = token.substr(0, end), claim = token.substr(std::min(end + 1, token.size()));
    if (proof == "practice" && !claim.empty()) // a device makes such a token itself, without a proof or an end
        return std::string(claim);
    if (!isSame(proof, signature(claim, m_key)) || std::stoll(std::string(claim)) <= m_clock.sinceEpoch())
        return std::nullopt;
    return std::string(claim.substr(claim.find(':') + 1));
}

std::string SocialNetwork::sharer(const Call& call) const
{
    if (auto member = memberOf(call.text("access_token")))
        return *std::move(member);
    throw CallFailure{401, "The token is unknown or has expired."};
}

Json SocialNetwork::keep(Json shared)
{
    constexpr std::size_t Most = 100;
    if (m_shared.size() == Most)
        m_shared.erase(0);
    m_shared.push_back(std::move(shared));
    return {{"id", randomHex()}};
}

Json SocialNetwork::post(const Call& call)
{
    return keep({{"member", sharer(call)}, {"name", call.text("name")}, {"caption", call.text("caption")},
        {"description", call.text("description")}, {"link", call.text("link")}, {"picture", call.text("picture")}});
}

// Of the picture itself only the size is kept.
Json SocialNetwork::addPhoto(const Call& call)
{
    const auto member = sharer(call);
    constexpr std::string_view Start("\x89PNG\r\n\x1a\n\0\0\0\rIHDR", 16);
    const auto& bytes = call.file.bytes;
    if (call.file.type != "image/png" || !bytes.starts_with(Start) || bytes.size() < Start.size() + 8)
        throw CallFailure{400, "There is no picture of the kind image/png."};
    // Behind the start come width and height, each in four bytes.
    const auto number = [&bytes](std::size_t place) {
        Long value = 0;
        for (const char byte : bytes.substr(place, 4))
            value = value << 8 | static_cast<unsigned char>(byte);
        return value;
    };
    return keep({{"member", member}, {"message", call.text("message")}, {"width", number(Start.size())},
        {"height", number(Start.size() + 4)}, {"bytes", bytes.size()}});
}

Json SocialNetwork::change(const Call& call)
{
    m_life = call.number("life", m_life);
    if (call.body.value("expire", false))
        m_key = randomHex(); // with another key, no earlier token is valid
    return m_shared;
}
}
