#pragma once
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "display/fonts.h"
#include "platform/platform.h"
#include "services/rest/http_calls.h"

// Of all that is packaged, what nobody needs before he logs in, so that the account choice is seen the sooner for it: the sounds
// and the art of level-ups, which come while nothing else does; and, where it was not installed, the large font, which comes if a
// text needs it.
class LateFiles final {
public:
    LateFiles(Platform& platform, AssetLoader& loader, Fonts& fonts, const ArtFiles& art, const AppInfo& app);

    AssetList before() const; // what is needed before the log-in
    std::vector<AtlasFile> remoteBefore() const; // the same, of the art that is downloaded
    AssetList allArt() const; // early and late

    void load(); // what fails is missing afterwards
    // Once all of it can be written, which is at once unless a font must be fetched; or when that has failed for the first time.
    void whenWritable(std::string_view text, std::function<void()> done);

private:
    AssetList packaged(bool isLate) const;
    void loadFont();

    Platform& m_platform;
    AssetLoader& m_loader;
    Fonts& m_fonts;
    const ArtFiles& m_art;
    const AppInfo& m_app;
    HttpCalls m_calls;
    bool m_isFontAsked = false;
    std::function<void()> m_answered;
    Timer m_pause; // before the font is asked for again
    Lifetime m_lifetime;
};
