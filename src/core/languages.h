#pragma once
#include "core/app.h"
#include <string>
#include <string_view>
#include <vector>

// A language as the edition's configuration describes it.
struct Language {
    std::string code = {}; // "en"
    std::string displayName = {}; // "English", in the list from which the player chooses
    int id = 0; // for the page around the game
    std::vector<std::string> locales = {}; // "en-us", "en_gb"
    std::string name = {}; // "US-English", which the player does not see
};

// Tells which language the player reads: that of the device, or the one that the page around the game has chosen. If the
// edition does not have it, the language is English.
class Languages {
public:
    Languages(const AppInfo& app, std::string_view wanted, std::vector<Language> supported);

    const std::string& current() const { return m_current; }
    const std::vector<Language>& supported() const { return m_supported; }
    const Language* find(std::string_view code) const; // null if the edition does not have it
    // Names of pictures with writing in them end in this: "_zh" or "_en".
    std::string_view artSuffix() const;
    std::string_view themeArtSuffix() const; // the same for table themes; empty if this edition's have no writing

private:
    std::vector<Language> m_supported;
    std::string m_current = "en";
    bool m_themesHaveWriting;
};

// Returns the country of a locale such as "en-US" or "zh-Hans-CN". Without a country, the maker's services are told the
// locale's second piece or, if there is only one, the whole name.
std::string_view countryOf(std::string_view locale);
