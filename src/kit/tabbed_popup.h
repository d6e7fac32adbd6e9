#pragma once
#include "controls/screen_navigator.h"
#include "controls/tab_bar.h"
#include "kit/band_popup.h"

// A page of a tabbed popup. It is made when it is shown, takes the size it gets, and is gone when another one is.
struct PopupTab {
    std::string title; // the popup's, while it is shown
    std::string_view icon; // art
    ScreenNavigator::Make makePage;
};

// Pages behind a row of tabs. A new one derives from it to give it its tabs, or only makes one.
class TabbedPopup : public BandPopup {
public:
    // In a page it is a window of this width, whose title stays while the tabs have their own.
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
