#pragma once
#include "display/sheet.h"
#include <memory>
#include <vector>

// Finds room for many small pictures on few sheets. Those of about equal height share a shelf.
class SharedSheets {
public:
    struct Place {
        std::shared_ptr<Sheet> sheet;
        int x = 0, y = 0;
    };
    explicit SharedSheets(int side)
        : m_side(side)
    {
    }
    Place take(int width, int height); // what is larger than half a sheet's side gets a sheet of its own
    bool hasTooMany() const { return m_sheets.size() > 4; } // of 4 MB each: clear() should come soon, but take() still finds room
    // Makes all places invalid. Do not call this while a frame is being collected, since its quads use the places.
    void clear();

private:
    struct Shelf {
        std::shared_ptr<Sheet> sheet;
        int y, height, end; // `end`: where its next picture begins
    };
    int m_side;
    std::vector<std::shared_ptr<Sheet>> m_sheets;
    std::vector<Shelf> m_shelves;
    std::shared_ptr<Sheet> m_open; // has room for more shelves
    int m_bottom = 0; // the lower edge of the last shelf
};
