#pragma once
#include "controls/control.h"
#include "core/resources.h"

struct Language;

inline constexpr float MENU_ENTRY = 26; // the height of an entry in the menus

// Lists the languages of the edition, the present one first. The page changes the language: it starts the game again.
class LanguageList final : public Control {
public:
    explicit LanguageList(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    void build() override;
    void choose(const Language& language);

    Resources& m_resources;
};
