#pragma once
#include "assets/asset_list.h"
#include "core/lifetime.h"
#include "core/resources.h"
#include <functional>
#include <optional>

// Knows which art the player needs before he logs in, and loads the rest later, so that the choice of an account appears sooner.
// The rest are the sounds and the art of level-ups. If the large font was not installed, it loads when a text needs it.
class LateFiles final {
public:
    explicit LateFiles(Resources& resources);

    AssetList packaged() const; // what the first screens need of the app's own art
    AssetList neededBeforeLogin() const; // the same, and what is downloaded

    void load(); // all that is missing, in the present scale of the art; RESKIN tells that pictures have come
    // Calls `done` when the fonts can write all of `text`. That is at once, unless a font must be fetched. If that fails at
    // first, `done` is called as well.
    void whenWritable(std::string_view text, std::function<void()> done);

private:
    void takeFont();

    Resources& m_resources;
    std::optional<Lifetime> m_loading; // ends when the art shall have another scale
    bool m_isFontAsked = false;
    Lifetime m_lifetime;
};
