#pragma once
#include "core/languages.h"
#include "core/texts.h"
#include "services/rest_client.h"
#include <functional>

// Loads all texts in the player's language. Nothing is shown before that.
void loadTexts(RestClient& rest, const AppInfo& app, const Languages& languages, Texts& texts, const Lifetime& owner,
    std::function<void(bool success)> done);
