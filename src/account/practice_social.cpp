#include "account/practice_social.h"
#include "core/log.h"
#include "core/text.h"
#include <array>

void PracticeSocial::logIn(const std::string&, std::function<void(bool success)> done)
{
    m_member = m_files.read(Place::Storage, MEMBER, LARGEST).value_or("");
    if (m_member.empty()) {
        std::array<std::uint8_t, 4> random{};
        m_device.randomBytes(random);
        m_member = hexadecimal(std::as_bytes(std::span(random)));
        if (const auto kept = m_files.write(Place::Storage, MEMBER, m_member); !kept)
            Logger("Social").warn("the next start will have another member: {reason}", {{"reason", kept.error()}});
    }
    if (const auto kept = m_files.write(Place::Storage, SESSION, m_member); !kept)
        Logger("Social").warn("the next start has to log in: {reason}", {{"reason", kept.error()}});
    m_loop.nextFrame(m_lifetime, [done = std::move(done)] { done(true); });
}

void PracticeSocial::fetchProfile(std::function<void(std::optional<Profile>)> done)
{
    m_loop.nextFrame(m_lifetime, [this, done = std::move(done)] {
        done(isLoggedIn() ? std::optional(Profile{m_member, "Player", "USD"}) : std::nullopt);
    });
}

void PracticeSocial::logOut()
{
    m_member.clear();
    if (const auto removed = m_files.remove(Place::Storage, SESSION); !removed)
        Logger("Social").warn("the next start will find him logged in: {reason}", {{"reason", removed.error()}});
}

void PracticeSocial::checkForPublishPermission(const Lifetime& owner, Done done)
{
    m_loop.nextFrame(owner, [done = std::move(done)] { done(false); });
}

void PracticeSocial::postToFeed(const FeedPost&)
{
    Logger("Social").warn("nobody reads what is posted here");
}

void PracticeSocial::uploadImage(const std::string&, const Bytes&, const Lifetime& owner, Done done)
{
    m_loop.nextFrame(owner, [done = std::move(done)] { done(false); });
}
