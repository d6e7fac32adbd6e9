#pragma once
#include "core/clock.h"
#include "core/log.h"
#include "shelf/services/analytics_target.h"

// Targets that nobody has added yet.

// Flurry is an outside service that counts what players do. The device's part of the app talks to it through this class.
class FlurryService {
public:
    using Keys = IAnalyticsTarget::Keys;
    virtual ~FlurryService() = default;
    virtual void startSession(const std::string& applicationKey) = 0;
    virtual void endSession() = 0;
    virtual void setAppVersion(const std::string& version) = 0;
    virtual void logEvent(const std::string& name, const Keys& keys) = 0;
    virtual void startTimedEvent(const std::string& name, const Keys& keys) = 0;
    virtual void endTimedEvent(const std::string& name, const Keys& keys) = 0;
    virtual void logError(const std::string& id, const std::string& message) = 0;
};
class FlurryAnalyticsTarget final : public IAnalyticsTarget {
public:
    FlurryAnalyticsTarget(FlurryService& service, std::string applicationKey)
        : m_service(service)
        , m_applicationKey(std::move(applicationKey))
    {
    }
    void startSession() override
    {
        m_service.startSession(m_applicationKey);
        m_service.setAppVersion(m_version);
    }
    void endSession() override { m_service.endSession(); }
    void logEvent(const std::string& name, const Keys& keys) override { m_service.logEvent(name, keys); }
    void startTimedEvent(const std::string& name, const Keys& keys) override { m_service.startTimedEvent(name, keys); }
    void endTimedEvent(const std::string& name, const Keys& keys) override { m_service.endTimedEvent(name, keys); }
    void logError(const std::string& id, const std::string& message) override { m_service.logError(id, message); }
    void setAppVersion(const std::string& version) override { m_version = version; } // for the next session

private:
    FlurryService& m_service;
    std::string m_applicationKey, m_version;
};

// Writes everything to the log, and how long timed events have taken.
class TraceAnalyticsTarget final : public IAnalyticsTarget {
public:
    explicit TraceAnalyticsTarget(const Clock& clock)
        : m_clock(clock)
    {
    }
    void logEvent(const std::string& name, const Keys& keys) override;
    void startTimedEvent(const std::string& name, const Keys& keys) override;
    void endTimedEvent(const std::string& name, const Keys& keys) override;
    // No log shows who plays.
    void setUserId(const std::string&) override { m_log.debug("Setting User ID to {id}", {{"id", "***"}}); }

private:
    Logger m_log{"Analytics", "Trace"};
    const Clock& m_clock;
    std::map<std::string, std::int64_t> m_starts;
};

// Ignores everything, and is here only because other apps may name it.
class VantoAnalyticsTarget final : public IAnalyticsTarget { };
