#include "services/rest/text_service.h"
#include "core/log.h"
#include <nlohmann/json.hpp>

namespace {
bool take(const Json& source, const Languages& languages, Texts& texts)
{
    if (!source.is_object() || source.empty()) { // An empty answer comes from somebody on the way.
        Logger("Texts").error("Error loading localized content: there is none");
        return false;
    }
    texts.setLanguage(languages.current());
    for (const auto& [key, text] : source.items())
        if (text.is_string())
            texts.set(key, text.get_ref<const std::string&>());
    return true;
}
}

void readPackagedTexts(Files& files, const Languages& languages, Texts& texts)
{
    const auto file = files.read(Place::Package, "texts/" + languages.current() + ".json");
    take(Json::parse(file.value_or(""), nullptr, false), languages, texts);
}

void loadTexts(RestClient& rest, const AppInfo& app, const Languages& languages, Texts& texts, const Lifetime& owner,
    std::function<void(bool success)> done)
{
    const auto& edition = app.edition;
    const std::string form = app.form == FormFactor::Web ? "can" : "mob"; // the service's words for a page and a mobile device
    // All groups in which the service keeps texts of this game.
    const LocalizationRequest request{
        {{"com", edition + ".com"}, {edition, edition + ".vp"}, {"com.Store", edition + ".com.Tickers"}, {"com.Popups"},
            {edition + ".com.Popups"}, {"com.Promos"}, {edition + ".com.Promos"}, {edition + ".com.Games"},
            {form, form + ".com", form + ".vp", form + "." + edition}, {"vp", "vp.com"}, {"vp.com.Popups"}},
        {languages.current()}, std::nullopt};
    rest.create<Json>(request, owner, [&texts, &languages, done = std::move(done)](const Result<Json>& reply) {
        done(reply && take(*reply, languages, texts));
    });
}
