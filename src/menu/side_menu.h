#pragma once
#include "controls/list.h"
#include "menu/menu_sections.h"

// The drawer at the right. It shows who plays, and leads to other screens and apps.
class SideMenu final : public Control {
public:
    explicit SideMenu(Resources& resources)
        : m_resources(resources)
    {
    }
    void setInGame(bool inGame);

    struct Entry {
        std::string icon, label;
        std::function<void()> choose;
        bool leavesApp = false;
    };

private:
    void build() override;
    void listEntries();
    template <class Data>
    void addEntry(std::string icon, std::string_view label, EventType<Data> event, Data data = {}, bool leavesApp = false);

    Resources& m_resources;
    std::vector<Entry> m_entries; // those that are listed
    List* m_list = nullptr;
    bool m_inGame = false, m_isHomeEnabled = true;
};
