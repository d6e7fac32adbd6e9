#pragma once
#include "controls/control.h"
#include <array>

enum class Side { Left, Right, Top, Bottom };

inline constexpr EventType<Side> DRAWER_END{"drawerEnd"}; // a drawer has come to rest, open or closed

// Contents with up to four drawers that slide over them from the sides. Beside an open drawer the contents are dimmed, and a
// tap there closes it, as does the Back key. CLOSE is raised when a drawer has closed. All is as large as the stage, unless
// somebody sets a size.
class Drawers final : public Control {
public:
    template <class T> T& setContent(std::unique_ptr<T> content)
    {
        T& set = insert(std::move(content), 0);
        if (m_content)
            m_content->remove();
        m_content = &set;
        return set;
    }
    template <class T> T& setDrawer(Side side, std::unique_ptr<T> drawer)
    {
        T& set = add(std::move(drawer));
        takeDrawer(side, set);
        return set;
    }
    Node* content() const { return m_content; }
    Node* drawer(Side side) const { return m_slots[int(side)].alive.expired() ? nullptr : m_slots[int(side)].node; }

    // A drawer is open from the start of its opening to the start of its closing.
    bool isOpen(Side side) const { return drawer(side) && m_slots[int(side)].open; }
    bool isAnyOpen() const;
    void toggle(Side side);

private:
    struct Slot {
        Node* node = nullptr;
        Lifetime::Watch alive = {}; // ended: the drawer's owner has removed it
        bool open = false;
        float shown = 0; // the part of the drawer that is seen, from 0 to 1
        std::optional<Lifetime> slide = {};
    };
    void build() override;
    void measure() override;
    void takeDrawer(Side side, Node& drawer);

    Node* m_content = nullptr;
    Node* m_cover = nullptr; // takes the touches beside an open drawer
    std::array<Slot, 4> m_slots;
};
