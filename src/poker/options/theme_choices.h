#pragma once
#include "core/resources.h"
#include "core/texts.h"
#include "display/texture.h"
#include "model/model.h"
#include "poker/table_files.h"

// The themes that a table can have, and what stands between the player and those that he has not.
class ThemeChoices final {
public:
    struct Theme {
        int id = TableTheme::CASINO;
        std::string name;
        std::string message = {}; // what to know before it is chosen
    };
    ThemeChoices(const Resources& resources, const TableFiles& files);

    // Those that he had at the beginning stand first.
    const std::vector<Theme>& all() const { return m_all; }
    int indexOf(int id) const; // -1: there is none
    bool isOwned(int id) const;
    bool hasLocked() const; // a theme that he could still get

    std::int64_t unlocks() const; // how many he may choose as a gift
    std::string gift() const; // the first notification of one; empty: none
    int nextUnlockLevel() const; // the level of a game that brings the next theme

    TexturePtr picture(int id) const;
    TexturePtr lockedPicture(int id) const; // none: it looks as if it were open

private:
    const Resources& m_resources;
    const TableFiles& m_files;
    std::vector<Theme> m_all;
};
