#pragma once
#include "core/events.h"
#include <string>

inline constexpr EventType<std::string> PUSH_TOKEN{"pushToken"}; // senders reach this device by this token, which may change
inline constexpr EventType<std::string> PUSH_FAILED{"pushFailed"}; // the reason why there is no token
// A message has come while the app runs, so the system does not show it.
inline constexpr EventType<> PUSH_MESSAGE{"pushMessage"};

// The system's service for messages that reach this device whether or not the app runs. All events are raised between frames.
class PushService : public EventDispatcher {
public:
    virtual ~PushService() = default;
    virtual void enlist(const std::string& senderId) = 0; // PUSH_TOKEN or PUSH_FAILED follows
    virtual void withdraw() = 0;
    // The data of the message that the person touched to start the app, as JSON. It is empty if the app was started
    // otherwise.
    virtual std::string startMessage() const = 0;
};
