#pragma once
#include "core/resources.h"
#include "core/texts.h"
#include "display/texture.h"
#include "model/model.h"
#include "poker/table_files.h"

// Knows the themes that a table can have, which of them the player owns, and how he gets the others.
class ThemeChoices final {
public:
    struct Theme {
        int id = TableTheme::CASINO;
        std::string name;
        std::string noticeKey = {}; // of a text about the theme; empty: the usual notice
        TextValues nameValue() const; // for texts about the theme, whose placeholder for its name is called GAME_NAME
    };
    ThemeChoices(const Resources& resources, const TableFiles& files);

    // The themes that the player owned when this object was made stand first.
    const std::vector<Theme>& all() const { return m_all; }
    int indexOf(int id) const; // -1: there is none
    bool isOwned(int id) const;
    bool hasLocked() const; // whether there is a theme that the player does not own

    std::int64_t unlocks() const; // how many themes the player may choose as gifts, of which one may bring several
    std::string giftNotification() const; // the id of the first one that offers such a gift; empty: there is none
    int nextUnlockLevel() const; // the level of a game that brings the next theme

    TexturePtr picture(int id) const;
    TexturePtr lockedPicture(int id) const; // null: the locked theme shows its usual picture

private:
    const Resources& m_resources;
    const TableFiles& m_files;
    std::vector<Theme> m_all;
};
