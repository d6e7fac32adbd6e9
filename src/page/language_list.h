#pragma once
#include "controls/control.h"
#include "core/resources.h"

struct Language;

inline constexpr float MENU_ENTRY = 26; // how high those of the menus are

// The edition's languages, the one in use first. It is the page that changes it: it starts the game anew.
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
