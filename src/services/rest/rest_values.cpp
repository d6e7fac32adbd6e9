#include "services/rest/rest_values.h"
#include <cstdlib>
#include <fmt/format.h>
#include <random>

AnalyticsData analyticsData(const AppInfo& app, const Device& device)
{
    AnalyticsData data;
    data.originId = app.originId;
    data.applicationId = app.applicationId();
    data.device = byForm(app.form, "phone", "tablet", "desktop");
    data.operatingSystem = device.systemName();
    data.playVersion = app.version;
    // The game does not know its own internet address, but whoever starts it may.
    if (const auto address = device.launchParameter("ip"); address && !address->empty())
        data.userIp = address;
    data.platformVersion = device.systemVersion();
    return data;
}

// The services know whole hours only, so India's 5:30 becomes "+05:00". They expect a minus for UTC itself: "-00:00".
std::string timezoneOffset(const Clock& clock)
{
    const int hours = clock.utcOffset() / 60;
    return fmt::format("{}{:02}:00", hours > 0 ? '+' : '-', std::abs(hours));
}

std::string makeClientSession(const Clock& clock)
{
    std::random_device random;
    const auto four = [&] { return random() & 0xFFFF; };
    return fmt::format("{:04X}{:04X}-{:04X}-{:04X}-{:04X}-{:08X}{:04X}", four(), four(), four(), four(), four(),
        static_cast<std::uint32_t>(clock.sinceEpoch()), four());
}
