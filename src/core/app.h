#pragma once
#include <string>
#include <string_view>

enum class FormFactor { Phone, Tablet, Web };

// Returns the value for this form, since sizes, fonts and offsets often differ.
template <class Value> constexpr Value byForm(FormFactor form, Value phone, Value tablet, Value web)
{
    return form == FormFactor::Phone ? phone : form == FormFactor::Tablet ? tablet : web;
}

// The brand that the client carries: its art, its texts and its part of the configuration go by this name.
namespace Edition {
inline constexpr std::string_view VTC = "vtc", KVB = "kvb"; // Vanto Casino and Kivo Bay
inline constexpr std::string_view ALL[]{VTC, KVB}; // in the order of the side menu
}

// The maker's services know each application, and each place where a client runs, by these numbers.
namespace ApplicationId {
inline constexpr int VANTO_CASINO = 2, KIVO_BAY = 3;
}
namespace OriginId {
inline constexpr int DIRECT_PORTAL = 2, FACEBOOK = 3, ANDROID = 7;
}
// Nolvar is the maker of the game, with a portal and accounts of its own. Nolvar's services know the kind of an account by
// these numbers. A guest's account counts as NOLVAR.
namespace AccountTypeId {
inline constexpr int NOLVAR = 1, FACEBOOK = 2;
}
// The settings store one of these words to tell how the player logs in.
namespace AuthenticationType {
inline constexpr std::string_view FACEBOOK = "facebook", NOLVAR = "nolvar", GUEST = "guest";
}

// Tells which client this is. It is set early in the start-up and only read afterwards.
struct AppInfo {
    FormFactor form = FormFactor::Tablet;
    std::string edition{Edition::KVB};
    std::string version = "1.2.0";
    int originId = OriginId::ANDROID;
    static constexpr int CLIENT_ID = 2; // the maker's services need it besides applicationId()

    int applicationId() const { return edition == Edition::KVB ? ApplicationId::KIVO_BAY : ApplicationId::VANTO_CASINO; }
};
