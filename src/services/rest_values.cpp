#include "services/rest_values.h"
#include <cstdlib>
#include <fmt/format.h>

AnalyticsData analyticsData(const AppInfo& app, const Device& device)
{
    AnalyticsData data;
    data.originId = app.originId;
    data.applicationId = app.applicationId();
    data.device = byForm(app.form, "phone", "tablet", "desktop");
    data.operatingSystem = device.systemName();
    data.playVersion = app.version;
    if (const auto address = device.launchParameter("ip"); address && !address->empty())
        data.userIp = address;
    data.platformVersion = device.systemVersion();
    return data;
}

std::string timezoneOffset(const Clock& clock)
{
    const int hours = clock.utcOffset() / 60;
    return fmt::format("{}{:02}:00", hours > 0 ? '+' : '-', std::abs(hours));
}
