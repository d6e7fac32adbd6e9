#pragma once
#include "core/loop.h"
#include "platform/device.h"
#include "platform/files.h"
#include "services/browser/social_extension.h"

// A social network that has one member on each device, and lets him in at once. The practice server knows his tokens.
class PracticeSocial final : public SocialExtension {
public:
    PracticeSocial(Loop& loop, Device& device, Files& files)
        : m_loop(loop)
        , m_device(device)
        , m_files(files)
        , m_member(files.read(Place::Storage, SESSION, LARGEST).value_or(""))
    {
    }
    bool isSupported() const override { return true; }
    bool isLoggedIn() const override { return !m_member.empty(); }
    std::string accessToken() const override { return isLoggedIn() ? "practice:" + m_member : ""; }
    void logIn(const std::string& applicationId, std::function<void(bool success)> done) override;
    void fetchProfile(std::function<void(std::optional<Profile>)> done) override;
    void logOut() override;

    // The practice network shows no posts, so it accepts none.
    void checkForPublishPermission(const Lifetime& owner, Done done) override;
    void postToFeed(const FeedPost& post) override;
    void uploadImage(const std::string& message, const Bytes& png, const Lifetime& owner, Done done) override;

private:
    // Two files with the member's name. He keeps the first for good, and the second until he logs out.
    static constexpr auto MEMBER = "practice-member", SESSION = "practice-session";
    static constexpr std::uint64_t LARGEST = 64; // bytes of such a file

    Lifetime m_lifetime;
    Loop& m_loop;
    Device& m_device;
    Files& m_files;
    std::string m_member;
};
