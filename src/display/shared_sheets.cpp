#include "display/shared_sheets.h"

SharedSheets::Place SharedSheets::take(int width, int height)
{
    if (width > m_side / 2 || height > m_side / 2)
        return {m_sheets.emplace_back(std::make_shared<Sheet>(width, height))};
    // One transparent pixel on each side: otherwise a picture that is not drawn at whole pixels would mix with its
    // neighbours.
    const int wide = width + 1, high = (height + 1 + 7) / 8 * 8; // rounded up, so that shelves have few different heights
    Shelf* best = nullptr;
    for (auto& shelf : m_shelves)
        if (shelf.height >= high && shelf.height <= high + high / 4 && shelf.end + wide <= m_side
            && (!best || shelf.height < best->height))
            best = &shelf;
    if (!best) {
        if (!m_open || m_bottom + high > m_side) {
            m_open = m_sheets.emplace_back(std::make_shared<Sheet>(m_side, m_side));
            m_bottom = 1;
        }
        m_shelves.push_back({m_open, m_bottom, high, 1});
        m_bottom += high;
        best = &m_shelves.back();
    }
    const int x = best->end;
    best->end += wide;
    return {best->sheet, x, best->y};
}

void SharedSheets::clear()
{
    m_sheets.clear();
    m_shelves.clear();
    m_open = nullptr;
}
