#pragma once
#include "core/app.h"
#include "core/clock.h"
#include "platform/device.h"
#include "services/rest/account_records.h"
#include <string>
#include <string_view>

// What the client tells the web services of itself.
inline constexpr std::string_view PLATFORM_NAME = "Android"; // in a page, too: the services know this client by no other name
inline constexpr int PAYMENT_PROVIDER_ID = 4; // of Android's store

AnalyticsData analyticsData(const AppInfo& app, const Device& device);
std::string timezoneOffset(const Clock& clock); // how far local time is ahead of UTC: "+02:00"
// Names one use of an account, from the choice to the log-out: "0A1B2C3D-…", in which eight digits are the time.
std::string makeClientSession(const Clock& clock);
