#pragma once
#include "controls/layouts.h"
#include "controls/scroller.h"
#include <vector>

// A tile or row: what a list shows of one item. It knows its items from its own constructor, the list counts only.
class ListItem : public Control {
public:
    // Replaces the whole look by that of this item: the list may have used it for another.
    virtual void show(std::size_t index) = 0;
    virtual void setSelected(bool) { }
    // A finger lies on it: shown by a light over the tile, unless it has a look of its own for that.
    virtual void setPressed(bool pressed);
    // A finger has tapped it. False: it is disabled or has seen to it by itself, and the selection stays as it is.
    virtual bool tapped() { return true; }

protected:
    virtual Rectangle lightPlace() const; // inside its frame

private:
    Node* m_light = nullptr; // since it was first touched
};

enum class Selection { None, Single, Multiple }; // Multiple: a tap turns an item on or off

// Reused: only what is seen exists, and all items are as large as the first. OnePerItem: each keeps its state while it is
// out of sight, and may have, and change, a size of its own.
enum class Tiles { Reused, OnePerItem };

// Shows items that its owner keeps. CHANGE comes for taps and for changes by code.
class List final : public Control {
public:
    using Make = std::function<std::unique_ptr<ListItem>()>;
    List(Axis axis, ListLayout layout, Make make, Tiles tiles = Tiles::Reused);

    Scroller& scroller() const { return *m_scroller; }
    std::size_t count() const { return m_shown.size(); }
    void setCount(std::size_t count); // new items, none of them selected
    void refresh(); // the items, or their order, have changed
    void refresh(std::size_t index);
    ListItem* tile(std::size_t index) const { return index < count() ? m_shown[index] : nullptr; } // none: it is not made
    void reveal(std::size_t index); // scrolls as little as shows all of the item, at once

    void setSelection(Selection selection) { m_selection = selection; }
    int selected() const; // the first one; -1: none
    bool isSelected(std::size_t index) const { return m_selected[index]; }
    void select(int index); // it alone; -1: none
    void selectSilently(int index) { choose(index); }

private:
    void build() override;
    void measure() override;
    void takeSizes();
    void showWhatIsSeen();
    ListItem& tileFor(std::size_t index);
    void putAway(std::size_t index);
    void fill(std::size_t index);
    bool isSeen(const Rectangle& box) const;
    float positionFor(std::size_t index);
    bool choose(int index);
    void onTouch(const TouchEvent& event);
    std::optional<std::size_t> itemAt(const Node& node) const;
    void endPress();
    void tap(std::size_t index);

    Axis m_axis;
    ListLayout m_layout;
    Make m_make;
    Tiles m_tiles;
    Selection m_selection = Selection::Single;
    Scroller* m_scroller = nullptr;
    std::vector<Rectangle> m_boxes;
    std::vector<ListItem*> m_shown, m_free; // by item, none where no tile shows it; and those that show none
    std::vector<bool> m_selected;
    Size m_itemSize; // of all, when tiles are re-used
    bool m_changed = false; // all items are to be shown anew

    struct Press {
        int touch;
        std::size_t item;
    };
    std::optional<Press> m_press;
};
