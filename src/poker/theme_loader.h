#pragma once
#include "assets/skin.h"
#include "core/log.h"
#include "core/resources.h"
#include "poker/table_files.h"
#include <set>

// Loads the table's art and sounds in the player's theme. They stay loaded when the table closes. For another theme, only what
// differs is loaded. What a table can do without for a while, such as its sounds, comes later if it has failed.
class ThemeLoader final {
public:
    explicit ThemeLoader(Resources& resources);

    bool isComplete() const { return m_complete == m_files.wanted(); }
    // Loads what is missing, and also `images`. If the theme's art can't be had, the player is told so, and the look that was
    // there before takes its place until the next load(). `done` gets false if that can't be had either.
    using Done = std::function<void(bool isComplete)>;
    void load(const Lifetime& owner, Done done, std::vector<ImageFile> images = {});

    const TableFiles& files() const { return m_files; }
    const Skin& colours() const { return m_colours; }

private:
    using Look = TableFiles::Look;
    void load(const Look& look, const Look& fallback, const Lifetime& owner, Done done, std::vector<ImageFile> images);
    AssetList listPictures(); // also notes their atlases in m_atlases
    void finish();

    Logger m_log{"ThemeLoader"};
    Resources& m_resources;
    TableFiles m_files;
    Skin m_colours; // of the present theme
    std::optional<Look> m_complete; // whose art is there
    std::set<std::string> m_atlases; // all that may be there, also those of a theme for which the player has not waited
    std::optional<Lifetime> m_current; // until another theme is asked for; what this one still lacks is loaded meanwhile
    Lifetime m_lifetime;
};
