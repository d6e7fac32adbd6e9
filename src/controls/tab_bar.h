#pragma once
#include "controls/button.h"
#include <vector>

// Buttons of which one is selected, at first the first one. CHANGE is raised only when another one is selected.
class TabBar final : public Control {
public:
    explicit TabBar(float gap = 0)
        : m_gap(gap)
    {
    }
    template <class T> T& addTab(std::unique_ptr<T> tab)
    {
        T& added = add(std::move(tab));
        join(added);
        return added;
    }
    Button& tab(int index) const { return *m_tabs[std::size_t(index)]; }
    int count() const { return int(m_tabs.size()); }
    int selected() const { return m_selected; }
    void select(int index);

    void setWidth(float width) override; // the tabs share it evenly; until it is set, each is as wide as it likes

private:
    void join(Button& tab);
    void measure() override;

    float m_gap;
    std::optional<float> m_fixedWidth;
    std::vector<Button*> m_tabs;
    int m_selected = 0;
};
