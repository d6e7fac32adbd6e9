#pragma once
#include "core/app.h"
#include "sound/sounds.h"

class Config;

struct AtlasFile {
    std::string name;
    std::string folder = {}; // ends in "/"; empty: it is packaged with the app
};

struct ImageFile {
    std::string name;
    std::string url; // or "pack.zip/button.png", where "pack" is the name of an archive that was loaded
    bool changesWithVersion = false; // the version of the art
};

// The files that a screen or a theme needs.
struct AssetList {
    std::vector<AtlasFile> atlases = {};
    std::vector<AtlasFile> animations = {}; // their folder is the one above "animations/"
    std::vector<SoundFile> sounds = {};
    std::vector<std::string> xmls = {};
    std::vector<std::string> particles = {};
    std::vector<ImageFile> images = {}; // and other single files, such as archives
    std::vector<std::string> textures = {}; // of the atlases: one that lacks them is an old one
};

// Returns the name of the art's folder for a form, such as "phone".
std::string_view layoutName(FormFactor form);
// Returns the address below which all downloaded art lies, with "/" at its end.
std::string remoteArtRoot(const Config& config);
