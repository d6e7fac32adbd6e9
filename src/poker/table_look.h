#pragma once
#include "assets/skin.h"
#include "core/resources.h"
#include "messages/casino/records.h"
#include "poker/table_files.h"

// What all parts of one table draw with. Textures come by kit/pictures.h and follow the theme by themselves; who uses a colour,
// or draws into a page, listens to RESKIN on `resources.skin` and takes it anew.
struct TableLook {
    Resources& resources;
    const Skin& colours; // of the table, in the present theme
    const TableFiles& files;
    std::vector<int> wildCards = {}; // of this game: ids, the joker's among them

    int theme() const { return files.theme(); }
    VPConfig& choices() const; // the player's, as he may change them at any time
    bool isTurbo() const { return choices().speed == VPPlaySpeed::Turbo; }
    bool isWild(int card) const { return std::find(wildCards.begin(), wildCards.end(), card) != wildCards.end(); }
};
