#pragma once
#include "controls/screen_navigator.h"
#include "controls/tab_bar.h"
#include "kit/band_popup.h"

// A page of a tabbed popup. It is made when it is shown, takes the size that it gets, and ends when another page is shown.
struct PopupTab {
    std::string title; // the popup's title while this page is shown
    std::string_view icon; // art
    ScreenNavigator::Make makePage;
};

// A popup with pages behind a row of tabs. A new one can derive from this class, or just be an object of it.
class TabbedPopup : public BandPopup {
public:
    // In a web page, the popup is a window of this width. Its title stays the same there, since each tab shows a title, too.
    TabbedPopup(Resources& resources, std::vector<PopupTab> tabs, std::string_view sound = {}, float windowWidth = 520);
    void select(int tab) { m_bar->select(tab); }

protected:
    void build() override;

private:
    void addTabs();
    void addSaveButton();
    void show(int tab);

    std::vector<PopupTab> m_tabs;
    TabBar* m_bar = nullptr;
    ScreenNavigator* m_pages = nullptr;
};
