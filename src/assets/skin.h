#pragma once
#include "assets/asset_store.h"
#include "core/app.h"
#include "core/events.h"
#include <functional>

// Another look has loaded: take textures and values anew.
inline constexpr EventType<> RESKIN{"reskin"};

// Colours, measures and switches of the edition's look, from a packaged file that is in the store before the first
// screen. What the file lacks is 0, an empty word, or the switch's usual place.
class Skin final : public EventDispatcher {
public:
    // With `theme`, a value that stands there for this theme alone goes before the edition's.
    Skin(const AssetStore& store, std::string file, const AppInfo& app, std::function<int()> theme = {});

    Colour colour(std::string_view name) const;
    int number(std::string_view name) const;
    int numberForForm(std::string_view name) const; // one for each form: "PopupBorderDefault" with "Phone" behind it
    bool isOn(std::string_view name, bool usually) const;
    std::string word(std::string_view name) const;

private:
    const AssetStore& m_store;
    std::string m_file;
    const AppInfo& m_app;
    std::function<int()> m_theme;
};
