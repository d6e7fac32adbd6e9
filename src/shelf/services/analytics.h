#pragma once
#include "core/log.h"
#include "shelf/services/analytics_target.h"
#include <vector>

// Hands everything on to the targets: to the one that has the given key, or, when there is none, to all in their order.
class Analytics final {
public:
    using Keys = IAnalyticsTarget::Keys;

    // The target must outlive this object. One that is added twice hears everything twice.
    void addTarget(IAnalyticsTarget& target, const std::string& key = {});

    void startSession(const std::string& target = {}) { tell("startSession", target, &IAnalyticsTarget::startSession); }
    void endSession(const std::string& target = {}) { tell("endSession", target, &IAnalyticsTarget::endSession); }
    void logEvent(const std::string& name, const Keys& keys = {}, const std::string& target = {})
    {
        tell("logEvent: " + name, target, &IAnalyticsTarget::logEvent, name, keys);
    }
    void startTimedEvent(const std::string& name, const Keys& keys = {}, const std::string& target = {})
    {
        tell("startTimedEvent: " + name, target, &IAnalyticsTarget::startTimedEvent, name, keys);
    }
    void endTimedEvent(const std::string& name, const Keys& keys = {}, const std::string& target = {})
    {
        tell("endTimedEvent: " + name, target, &IAnalyticsTarget::endTimedEvent, name, keys);
    }
    void logError(const std::string& id, const std::string& message, const std::string& target = {})
    {
        tell("logError: " + id, target, &IAnalyticsTarget::logError, id, message);
    }
    void setAppVersion(const std::string& version, const std::string& target = {})
    {
        tell("setAppVersion: " + version, target, &IAnalyticsTarget::setAppVersion, version);
    }
    void setUserId(const std::string& id, const std::string& target = {})
    {
        tell("setUserId", target, &IAnalyticsTarget::setUserId, id); // no log shows who plays
    }
    void pause(const std::string& target = {}) { tell("pause", target, &IAnalyticsTarget::pause); }
    void resume(const std::string& target = {}) { tell("resume", target, &IAnalyticsTarget::resume); }
    void flush(const std::string& target = {}) { tell("flush", target, &IAnalyticsTarget::flush); }

private:
    template <class... Parameters, class... Arguments>
    void tell(const std::string& what, const std::string& key, void (IAnalyticsTarget::*call)(Parameters...),
        const Arguments&... arguments)
    {
        m_log.info("{what}", {{"what", what}});
        if (const auto named = m_named.find(key); named != m_named.end())
            return (named->second->*call)(arguments...);
        for (auto* target : m_targets)
            (target->*call)(arguments...);
    }

    Logger m_log{"Analytics"};
    std::vector<IAnalyticsTarget*> m_targets;
    std::map<std::string, IAnalyticsTarget*> m_named;
};

// The filter between the screens and Analytics: of their events, only that of a push message reaches the targets.
struct VPAnalytics {
    static void logEvent(Analytics& analytics, const std::string& id);
};
