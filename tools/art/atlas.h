#pragma once
#include "drawing.h"
#include <memory>
#include <string>
#include <vector>

struct Sprite {
    std::string name;
    std::shared_ptr<const Pixels> picture;
    bool keepsEdge; // sliced or tiled: its transparent edge stays, and its outermost pixels stand once more around it
    bool sliced; // its inner parts are stretched
};

// Puts pictures side by side on a large one, the page, and knows where each of them lies.
class Atlas {
public:
    explicit Atlas(const std::vector<Sprite>& sprites);
    const Pixels& page() const { return m_page; }
    const std::vector<Area>& sliced() const { return m_sliced; } // where such pictures lie
    // In the game, the name of a picture with writing in it ends with "_zh" for Chinese, and with "_en" for all other languages.
    // `language`, "zh" or "en", chooses the ending. If it is empty, each such texture has both names.
    std::string description(const std::string& imageName, const std::string& language) const;

private:
    struct Entry {
        std::string name;
        Area region; // on the page
        Area frame; // the whole picture, seen from the region's corner
    };
    std::vector<Entry> m_entries;
    std::vector<Area> m_sliced;
    Pixels m_page;
};
