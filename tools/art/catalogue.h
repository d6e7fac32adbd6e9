#pragma once
#include <array>
#include <filesystem>
#include <string>
#include <vector>

// A form of the screen and how many pixels of art it gives a stage pixel.
struct Layout {
    std::string name;
    int scale;
};
inline const std::array<Layout, 6> LAYOUTS{{{"phone", 1}, {"phone", 2}, {"tablet", 1}, {"tablet", 2}, {"web", 1}, {"web", 2}}};

// One texture at the size that one layout needs.
struct Drawing {
    std::string group, folder, name; // folder: of a texture that has one of its own, such as "callout"
    std::filesystem::path svg;
    int width, height;
    bool keepsEdge; // sliced or tiled: its transparent edge stays
    bool sliced; // its inner parts are stretched
};

// What goes together into one file, or for `picture` into one file each.
struct Package {
    enum Kind { Atlas, Animation, Picture, Archive } kind;
    std::string layout;
    // A path below the folder of what is built, without the extension. art/README.md explains names in braces, such as {n}.
    std::string target;
    std::vector<Drawing> drawings;
};

// Everything that `layout` needs, as art/packages.tsv says. Throws when a texture has no place.
std::vector<Package> packagesFor(const Layout& layout, const std::filesystem::path& art);
