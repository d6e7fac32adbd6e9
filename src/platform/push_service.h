#pragma once
#include "core/events.h"
#include <string>

inline constexpr EventType<std::string> PUSH_TOKEN{"pushToken"}; // by which senders reach this device; it may change later
inline constexpr EventType<std::string> PUSH_FAILED{"pushFailed"}; // why there is none
inline constexpr EventType<> PUSH_MESSAGE{"pushMessage"}; // one has come while the app runs, so the system does not show it

// The system's service for messages that reach this device whether or not the app runs. All is raised between frames.
class PushService : public EventDispatcher {
public:
    virtual ~PushService() = default;
    virtual void enlist(const std::string& senderId) = 0; // a token follows
    virtual void withdraw() = 0;
    // The data of the message that the person touched to start the app, as JSON; empty: it was started otherwise.
    virtual std::string startMessage() const = 0;
};
