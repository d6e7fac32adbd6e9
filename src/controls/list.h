#pragma once
#include "controls/layouts.h"
#include "controls/scroller.h"
#include <vector>

// A tile or row, which shows one item of a list. The list only counts its items. What they are, a derived class is told in its
// own constructor.
class ListItem : public Control {
public:
    // Shows this item and nothing of an earlier one: the list may have used the tile for another item.
    virtual void show(std::size_t index) = 0;
    virtual void setSelected(bool) { }
    // Called when a finger comes to lie on the tile, or no longer does. The base class then lights the tile up; a derived class
    // may show this in its own way.
    virtual void setPressed(bool pressed);
    // Called when a finger has tapped the tile. It returns false if the selection shall stay as it is: the tile is disabled,
    // or has done by itself what the tap asks for.
    virtual bool tapped() { return true; }

protected:
    virtual Rectangle lightPlace() const; // inside the frame that is drawn around the tile

private:
    Node* m_light = nullptr; // null until the tile is first touched
};

enum class Selection { None, Single, Multiple }; // Multiple: a tap turns an item on or off

// Reused: only the tiles that are seen exist, and all items are as large as the first. OnePerItem: each item has its own
// tile, which keeps its state while it is out of sight. It may have a size of its own, and change it.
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
    // Null if the item has no tile now.
    ListItem* tile(std::size_t index) const { return index < count() ? m_shown[index] : nullptr; }
    void reveal(std::size_t index); // scrolls at once, only as far as needed to show the whole item

    void setSelection(Selection selection) { m_selection = selection; }
    int selected() const; // the first one; -1: none
    void select(int index); // selects it alone; -1 selects none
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
    std::vector<Rectangle> m_boxes; // where each item lies in the scroller
    std::vector<ListItem*> m_shown; // the tile of each item, or null
    std::vector<ListItem*> m_free; // hidden tiles, kept for other items
    std::vector<bool> m_selected;
    Size m_itemSize; // of all, when tiles are re-used
    bool m_changed = false; // all items are to be shown anew

    struct Press {
        int touch;
        std::size_t item;
    };
    std::optional<Press> m_press;
};
