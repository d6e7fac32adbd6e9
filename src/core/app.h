#pragma once
#include <string>
#include <string_view>

enum class FormFactor { Phone, Tablet, Web };

// Sizes, fonts and offsets are often a choice of three.
template <class Value> constexpr Value byForm(FormFactor form, Value phone, Value tablet, Value web)
{
    return form == FormFactor::Phone ? phone : form == FormFactor::Tablet ? tablet : web;
}

// The brand that the client carries: its art, its texts and its part of the configuration go by this name.
namespace Edition {
inline constexpr std::string_view VTC = "vtc", KVB = "kvb";
inline constexpr std::string_view ALL[]{VTC, KVB}; // in the order of the side menu
}

// Numbers by which the maker's services know the applications, and where a client runs.
namespace ApplicationId {
inline constexpr int VANTO_CASINO = 2, KIVO_BAY = 3;
}
namespace OriginId {
inline constexpr int DIRECT_PORTAL = 2, FACEBOOK = 3, ANDROID = 7;
}
// A guest, too, has an account of the maker's own.
namespace AccountTypeId {
inline constexpr int NOLVAR = 1, FACEBOOK = 2;
}
// How the player logs in, as the settings keep it.
namespace AuthenticationType {
inline constexpr std::string_view FACEBOOK = "facebook", NOLVAR = "nolvar", GUEST = "guest";
}

// What the client is. Fixed early in start-up, then only read.
struct AppInfo {
    FormFactor form = FormFactor::Tablet;
    std::string edition{Edition::KVB};
    std::string version = "1.2.0";
    int originId = OriginId::ANDROID;
    static constexpr int CLIENT_ID = 2; // the client application, beside the application itself

    int applicationId() const { return edition == Edition::KVB ? ApplicationId::KIVO_BAY : ApplicationId::VANTO_CASINO; }
};
