#pragma once
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "display/fonts.h"
#include "platform/platform.h"
#include "services/rest/http_calls.h"

// Of all that is packaged, what nobody needs before he logs in: the music and most sounds, the art of level-ups, and where it
// was not installed, the font that has Chinese, Japanese and Korean. It is loaded behind the account choice, which is seen the
// sooner for it.
class LateFiles final {
public:
    LateFiles(Platform& platform, AssetLoader& loader, Fonts& fonts, const ArtFiles& art, const AppInfo& app);

    AssetList before() const; // the other ones
    std::vector<AtlasFile> remoteBefore() const; // the same of those that are downloaded
    AssetList allArt() const; // early and late

    void load(); // what fails is missing afterwards
    void whenThere(const Lifetime& owner, std::function<void()> done); // at once if it is

    // Some languages need it from the first. `done` comes at once where it was installed.
    void loadFont(std::function<void()> done);

private:
    AssetList packaged(bool isLate) const;

    Platform& m_platform;
    AssetLoader& m_loader;
    Fonts& m_fonts;
    const ArtFiles& m_art;
    const AppInfo& m_app;
    HttpCalls m_calls;
    bool m_isAsked = false, m_isThere = false;
    std::vector<std::function<void()>> m_waiting;
    Lifetime m_lifetime;
};
