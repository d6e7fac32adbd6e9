#include "services/rest/text_service.h"
#include <nlohmann/json.hpp>

void loadTexts(RestClient& rest, const AppInfo& app, const Languages& languages, Texts& texts, const Lifetime& owner,
    std::function<void(bool success)> done)
{
    const auto& edition = app.edition;
    const std::string form = app.form == FormFactor::Web ? "can" : "mob";
    const LocalizationRequest request{
        {{"com", edition + ".com"}, {edition, edition + ".vp"}, {"com.Store", edition + ".com.Tickers"}, {"com.Popups"},
            {edition + ".com.Popups"}, {"com.Promos"}, {edition + ".com.Promos"}, {edition + ".com.Games"},
            {form, form + ".com", form + ".vp", form + "." + edition}, {"vp", "vp.com"}, {"vp.com.Popups"}},
        {languages.current()}, {}};
    rest.create<Json>(
        request, owner, [&texts, language = languages.current(), done = std::move(done)](const Result<Json>& reply) {
            if (!reply || !reply->is_object())
                return done(false);
            texts.setLanguage(language);
            for (const auto& [key, text] : reply->items())
                if (text.is_string())
                    texts.set(key, text.get_ref<const std::string&>());
            done(true);
        });
}
