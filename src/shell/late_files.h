#pragma once
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "display/fonts.h"
#include "platform/platform.h"
#include "services/rest/http_calls.h"

// Loads what nobody needs before he logs in, so that the choice of an account appears sooner. These are the sounds and the art
// of level-ups, which load while nothing else does. If the large font was not installed, it loads when a text needs it.
class LateFiles final {
public:
    LateFiles(Platform& platform, AssetLoader& loader, Fonts& fonts, const ArtFiles& art, const AppInfo& app);

    AssetList neededBeforeLogin() const;
    std::vector<AtlasFile> remoteNeededBeforeLogin() const; // needed as well, but downloaded
    AssetList allArt() const; // the art that is needed before the log-in, and the rest

    void load(); // files that fail are asked for again after a pause
    // Calls `done` when the fonts can write all of `text`. That is at once, unless a font must be fetched. If the first
    // attempt to fetch a font fails, `done` is called as well.
    void whenWritable(std::string_view text, std::function<void()> done);

private:
    AssetList packaged(bool isLate) const;
    AssetList late() const;
    void load(AssetList files);
    void loadFont();

    Platform& m_platform;
    AssetLoader& m_loader;
    Fonts& m_fonts;
    const ArtFiles& m_art;
    const AppInfo& m_app;
    HttpCalls m_calls;
    bool m_isFontAsked = false;
    std::function<void()> m_fontAnswered; // what whenWritable() was given
    Timer m_pause; // before the font is asked for again
    Timer m_nextLoad; // of the files that have failed
    Lifetime m_lifetime;
};
