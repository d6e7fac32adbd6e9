#pragma once
#include "core/languages.h"
#include "core/texts.h"
#include "platform/files.h"
#include "services/rest/rest_client.h"
#include <functional>

struct LocalizationRequest {
    std::vector<std::vector<std::string>> nodes; // groups of texts, as the service files them
    std::vector<std::string> languages;
    std::optional<std::vector<std::string>> overlays; // if set, even to an empty list, the service's second version is asked
    std::string path() const { return overlays ? "/contentService/v2/strings" : "/contentService/v1/strings"; }
    template <class M = LocalizationRequest> static constexpr auto fields()
    {
        return std::tuple{
            field("nodes", &M::nodes), field("languages", &M::languages), field("overlays", &M::overlays, Written::WhenSet)};
    }
};

// The game's own texts in the player's language, which a service may lack. What it sends takes their place.
void readPackagedTexts(Files& files, const Languages& languages, Texts& texts);

// Loads all texts in the player's language, for which the first screen waits.
void loadTexts(RestClient& rest, const AppInfo& app, const Languages& languages, Texts& texts, const Lifetime& owner,
    std::function<void(bool success)> done);
