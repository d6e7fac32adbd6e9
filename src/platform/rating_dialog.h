#pragma once
#include <functional>
#include <memory>
#include <string>

// The system's own question whether the player likes to rate the app in its store. It comes by itself, by what it counts from one
// run to the next.
class RatingDialog {
public:
    enum class Notice { Rated, Later, Never, NoNetwork, Shown };
    struct Setup {
        std::string appId; // in the store
        std::string title, message, rateNow, later, never;
        int launches, events, days; // before it may come
        int coolDownDays; // before it comes again
        std::function<void(Notice)> notice;
    };
    virtual ~RatingDialog() = default;
    virtual void countEvent() = 0;
};
