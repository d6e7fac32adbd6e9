#pragma once
#include <functional>
#include <memory>
#include <string>

// The system's own dialog that asks the player to rate the app in its store. It opens by itself, after as many launches,
// events and days as Setup says; it counts them over all runs.
class RatingDialog {
public:
    // What the player has answered, or that the dialog has opened, or that it could not for want of a network.
    enum class Notice { Rated, Later, Never, NoNetwork, Shown };
    struct Setup {
        std::string appId; // in the store
        std::string title, message, rateNow, later, never;
        int launches, events, days; // so many must pass before it opens
        int coolDownDays; // so many must pass before it opens again
        std::function<void(Notice)> notice;
    };
    virtual ~RatingDialog() = default;
    virtual void countEvent() = 0;
};
