#pragma once
#include "platform/rating_dialog.h"
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

class PushService;

// What the machine knows about itself, and what it can do besides drawing.
class Device {
public:
    virtual ~Device() = default;
    // 128 random bits in hexadecimal, made once and kept. It is a guest's password: never log it.
    virtual std::string id() = 0;
    virtual std::optional<std::string> advertisingId() { return std::nullopt; } // no device has one yet
    virtual std::string language() const = 0; // "en", "zh-TW"
    virtual std::string locale() const = 0; // "en-US"
    virtual std::string systemName() const = 0;
    virtual std::string systemVersion() const = 0;
    virtual std::uint64_t memoryUsed() const = 0;
    virtual std::uint64_t memoryTotal() const = 0;
    // Returns "3" for "--gameId=3" or, in a page, for "?gameId=3". A parameter without a value gives an empty text, a missing
    // one none.
    virtual std::optional<std::string> launchParameter(std::string_view name) const = 0;
    virtual void randomBytes(std::span<std::uint8_t> bytes) = 0; // from a secure source
    virtual bool canVibrate() const { return false; }
    virtual void vibrate(int) { } // milliseconds
    // These two are null where the device has no such thing. So far only the devices of tests have them.
    virtual PushService* push() { return nullptr; }
    virtual std::unique_ptr<RatingDialog> ratingDialog(const RatingDialog::Setup&) { return nullptr; }
    // Opens a web address or a "mailto:" outside the app, without a shell. The scheme must be https, http, mailto or one that
    // allowScheme() was given. Returns false if the scheme is none of these, or if no app opens the address.
    virtual bool openAddress(const std::string& address) = 0;
    virtual void allowScheme(std::string scheme) = 0;
    virtual bool loadAnew() { return false; } // true: this is a page, and its server's newest version follows
};
