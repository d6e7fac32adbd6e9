#pragma once
#include <map>
#include <optional>
#include <string>

// Hears what the player does. A target overrides only the functions that it needs.
class IAnalyticsTarget {
public:
    using Keys = std::optional<std::map<std::string, std::string>>; // details of an event, by their names

    virtual ~IAnalyticsTarget() = default;
    virtual void startSession() { }
    virtual void endSession() { }
    virtual void logEvent(const std::string& /*name*/, const Keys& /*keys*/) { }
    virtual void startTimedEvent(const std::string& /*name*/, const Keys& /*keys*/) { }
    virtual void endTimedEvent(const std::string& /*name*/, const Keys& /*keys*/) { }
    virtual void logError(const std::string& /*id*/, const std::string& /*message*/) { }
    virtual void setAppVersion(const std::string& /*version*/) { }
    virtual void setUserId(const std::string& /*id*/) { }
    virtual void pause() { }
    virtual void resume() { }
    virtual void flush() { }
};
