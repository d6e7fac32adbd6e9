#pragma once
#include "core/app.h"
#include <string>
#include <string_view>
#include <vector>

// A language as the edition's configuration describes it.
struct Language {
    std::string code = {}; // "en"
    std::string displayName = {}; // "English"
    int id = 0; // for the maker's services
    std::vector<std::string> locales = {}; // "en-us", "en_gb"
    std::string name = {}; // "US-English"
};

// Which language the player reads: the device's where the edition has it, else English. In a page it is always
// English, for the page itself chooses the language by the client that it shows.
class Languages {
public:
    Languages(const AppInfo& app, std::string_view deviceLanguage, std::vector<Language> supported);

    const std::string& current() const { return m_current; }
    const std::vector<Language>& supported() const { return m_supported; }
    const Language* find(std::string_view code) const; // none: the edition does not have it
    // What names of art with writing in it end in: "_zh" or "_en".
    std::string_view artSuffix() const;
    std::string_view themeArtSuffix() const; // the same for table themes; empty where the edition's have no writing

private:
    std::vector<Language> m_supported;
    std::string m_current = "en";
    bool m_themesHaveWriting;
};

// The country of a locale such as "en-US" or "zh-Hans-CN"; of one without a country its second piece, or the whole name.
std::string_view countryOf(std::string_view locale);
