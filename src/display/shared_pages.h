#pragma once
#include "display/page.h"
#include <memory>
#include <vector>

// Finds room for many small pictures on few pages, in shelves of about equal height.
class SharedPages {
public:
    struct Place {
        std::shared_ptr<Page> page;
        int x = 0, y = 0;
    };
    explicit SharedPages(int side)
        : m_side(side)
    {
    }
    Place take(int width, int height); // what is larger than half a page's side gets a page of its own
    // Whether clear() should come soon, since the pages, of 4 MB each, are too many. take() finds room even then.
    bool isFull() const { return m_pages.size() > 4; }
    // Makes all places invalid. Do not call this while a frame is being collected, since its quads use the places.
    void clear();

private:
    struct Shelf {
        std::shared_ptr<Page> page;
        int y, height, end; // `end`: where its next picture begins
    };
    int m_side;
    std::vector<std::shared_ptr<Page>> m_pages;
    std::vector<Shelf> m_shelves;
    std::shared_ptr<Page> m_open; // has room for more shelves
    int m_bottom = 0; // the lower edge of the last shelf
};
