#pragma once
#include "core/app.h"
#include "sound/sounds.h"

class Config;

struct AtlasFile {
    std::string name;
    std::string folder = {}; // ends in "/"; empty: it is packaged with the app
};

// What a screen or a theme needs.
struct AssetList {
    std::vector<AtlasFile> atlases = {};
    std::vector<AtlasFile> animations = {}; // their folder is the one above "animations/"
    std::vector<SoundFile> sounds = {};
    std::vector<std::string> xmls = {};
    std::vector<std::string> particles = {};
};

struct ImageFile {
    std::string name;
    std::string url; // or "pack.zip/button.png", where "pack" is the name of an archive that was loaded
    bool hasVersion = false; // it comes with the art, and changes with its version
};

// The folder of art for a form: "phone".
std::string_view layoutName(FormFactor form);
// Below it lies all art that is downloaded. Ends in "/".
std::string remoteArtRoot(const Config& config);
