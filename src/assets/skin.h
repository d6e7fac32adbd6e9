#pragma once
#include "assets/asset_store.h"
#include "core/app.h"
#include "core/events.h"
#include <functional>

// Another look has been loaded: listeners must take their textures and values anew.
inline constexpr EventType<> RESKIN{"reskin"};

// Colours, measures and switches of the edition's look, from a packaged file that is in the store before the first screen.
// What the file lacks is 0 or an empty word, and a switch is then as `usually` says.
class Skin final : public EventDispatcher {
public:
    // `theme` returns the id of the current theme. A value that the file has for that theme alone goes before the edition's.
    Skin(const AssetStore& store, std::string file, const AppInfo& app, std::function<int()> theme = {});

    Colour colour(std::string_view name) const;
    int number(std::string_view name) const;
    // On a phone, "PopupBorderDefault" reads the value "PopupBorderDefaultPhone".
    int numberForForm(std::string_view name) const;
    bool isOn(std::string_view name, bool usually) const;
    std::string word(std::string_view name) const;

private:
    const AssetStore& m_store;
    std::string m_file;
    const AppInfo& m_app;
    std::function<int()> m_theme;
};
