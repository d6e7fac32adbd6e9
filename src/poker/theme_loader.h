#pragma once
#include "assets/load_attempts.h"
#include "assets/skin.h"
#include "core/resources.h"
#include "poker/table_files.h"

// Loads the table's art and sounds in the player's theme. They stay loaded when the table closes. For another theme, only what
// differs is loaded.
class ThemeLoader final {
public:
    explicit ThemeLoader(Resources& resources);

    bool isComplete() const { return m_complete == std::pair(m_files.theme(), m_files.scale()); }
    // Loads what is missing, together with the files of AssetLoader::loadWithNext(). A load under way ends, since whoever has
    // asked for it has given up. Art that does not come is asked for again; if it still does not come, `fallback` becomes the
    // theme of the player. `done` gets false if the fallback cannot be loaded either.
    using Done = std::function<void(bool isComplete)>;
    void load(int fallback, const Lifetime& owner, Done done);

    const TableFiles& files() const { return m_files; }
    const Skin& colours() const { return m_colours; }

private:
    void loadMissing();
    AssetList missing();
    void addShared(AssetList& list) const;
    void check();

    Logger m_log{"ThemeLoader"};
    Resources& m_resources;
    TableFiles m_files;
    Skin m_colours; // of the present theme
    std::optional<std::pair<int, int>> m_complete; // the theme and the scale whose art is there
    std::vector<std::string> m_atlases, m_sounds; // of the theme that was loaded last
    std::vector<std::string> m_oldAtlases; // removed when the new ones are there
    bool m_hasShared = false; // the sounds and small files that are the same for all themes

    // One load(), until its answer or the next one.
    struct Run {
        Lifetime lifetime;
        std::weak_ptr<const char> owner; // who has asked for it
        LoadAttempts attempts; // to load the present theme
        int fallback;
        Done done;
    };
    std::unique_ptr<Run> m_run;
};
