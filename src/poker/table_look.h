#pragma once
#include "assets/skin.h"
#include "core/resources.h"
#include "messages/casino/records.h"
#include "poker/table_files.h"

// What all parts of one table need to draw themselves. Pictures that are made with kit/pictures.h follow the theme by
// themselves. A node that uses a colour, or takes a texture from `resources.assets`, must do so again when the table gets another
// theme: RESKIN on `resources.skin` tells of that, too.
struct TableLook {
    Resources& resources;
    const Skin& colours; // of the table, in the present theme
    const TableFiles& files;
    std::vector<int> wildCards = {}; // the ids of this game's wild cards, for example the joker's

    int theme() const { return files.theme(); }
    VPConfig& choices() const; // what the player has chosen, and may change at any time
    bool isTurbo() const { return choices().speed == VPPlaySpeed::Turbo; }
    bool isWild(int card) const { return std::find(wildCards.begin(), wildCards.end(), card) != wildCards.end(); }
};
