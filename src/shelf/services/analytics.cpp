#include "shelf/services/analytics.h"
#include "services/analytics/client_actions.h"

void Analytics::addTarget(IAnalyticsTarget& target, const std::string& key)
{
    m_log.info("ad target: key='{key}'", {{"key", key}});
    m_targets.push_back(&target);
    if (!key.empty())
        m_named[key] = &target;
}

void VPAnalytics::logEvent(Analytics& analytics, const std::string& id)
{
    if (id == std::to_string(static_cast<int>(ClientAction::PushNotification)))
        analytics.logEvent(id);
}
