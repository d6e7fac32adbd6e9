#pragma once
#include "core/lifetime.h"
#include "platform/files.h"
#include "services/rest/json_fields.h"
#include <functional>
#include <optional>
#include <string>

// What the player tells his friends.
struct FeedPost {
    std::string name, caption, description;
    std::optional<std::string> link, picture; // addresses
    std::string method = "feed";
    template <class F = FeedPost> static constexpr auto fields()
    {
        return std::tuple{field("method", &F::method), field("link", &F::link), field("picture", &F::picture),
            field("name", &F::name), field("caption", &F::caption), field("description", &F::description)};
    }
};

// What a device or a page offers of the social network. Each call is answered once, between frames, unless its owner has ended.
class SocialExtension {
public:
    struct Profile {
        std::string id, name, currency; // `currency` is empty if it is unknown
    };
    using Done = std::function<void(bool success)>;
    virtual ~SocialExtension() = default;
    virtual bool isSupported() const = 0;
    virtual bool isLoggedIn() const = 0;
    virtual std::string accessToken() const = 0;
    // Only this call and checkForPublishPermission() may get no answer: the player may leave the app to log in, and never finish,
    // and a page may stay silent.
    virtual void logIn(const std::string& applicationId, Done done) = 0;
    virtual void fetchProfile(std::function<void(std::optional<Profile>)> done) = 0;
    virtual void logOut() = 0;

    virtual void checkForPublishPermission(const Lifetime& owner, Done done) = 0; // which the player may have refused
    virtual void postToFeed(const FeedPost& post) = 0;
    virtual void uploadImage(const std::string& message, const Bytes& png, const Lifetime& owner, Done done) = 0;
};
