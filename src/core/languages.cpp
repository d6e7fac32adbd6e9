#include "core/languages.h"
#include "core/log.h"
#include <algorithm>

// Devices have two codes for some languages: Filipino is "fil" or "tl", and "in" is what Indonesian was once called.
static std::string_view usualCode(std::string_view code)
{
    return code == "fil" ? "tl" : code == "in" ? "id" : code;
}

Languages::Languages(const AppInfo& app, std::string_view wanted, std::vector<Language> supported)
    : m_supported(std::move(supported))
    , m_themesHaveWriting(app.edition == Edition::KVB)
{
    const Logger log("Locales");
    const auto code = usualCode(wanted.substr(0, wanted.find('-')));
    if (find(code)) {
        m_current = code;
        log.info("current locale: {loc}, lang: {lang}", {{"loc", code}, {"lang", wanted}});
    } else {
        log.error("attempted language isn't supported, using 'en': {loc}", {{"loc", wanted}});
    }
}

const Language* Languages::find(std::string_view code) const
{
    const auto found
        = std::find_if(m_supported.begin(), m_supported.end(), [&](const auto& language) { return language.code == code; });
    return found == m_supported.end() ? nullptr : &*found;
}

std::string_view Languages::artSuffix() const
{
    return m_current == "zh" ? "_zh" : "_en";
}

std::string_view Languages::themeArtSuffix() const
{
    return m_themesHaveWriting ? artSuffix() : "";
}

std::string_view countryOf(std::string_view locale)
{
    const auto isLetter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    std::string_view fallback = locale;
    for (auto rest = locale; rest.find('-') != rest.npos;) {
        rest.remove_prefix(rest.find('-') + 1);
        const auto piece = rest.substr(0, rest.find('-'));
        if ((piece.size() == 2 && std::all_of(piece.begin(), piece.end(), isLetter))
            || (piece.size() == 3 && std::all_of(piece.begin(), piece.end(), isDigit))) // "419" is Latin America
            return piece;
        if (fallback == locale)
            fallback = piece;
    }
    return fallback;
}
