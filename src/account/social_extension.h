#pragma once
#include <functional>
#include <optional>
#include <string>

// What a device offers of the social network. Each call is answered once, between frames.
class SocialExtension {
public:
    struct Profile {
        std::string id, name, currency; // the last may be unknown
    };
    virtual ~SocialExtension() = default;
    virtual bool isSupported() const = 0;
    virtual bool isLoggedIn() const = 0;
    virtual std::string accessToken() const = 0;
    // The player may leave the app for it, and never finish.
    virtual void logIn(const std::string& applicationId, std::function<void(bool success)> done) = 0;
    virtual void fetchProfile(std::function<void(std::optional<Profile>)> done) = 0;
    virtual void logOut() = 0;
};
