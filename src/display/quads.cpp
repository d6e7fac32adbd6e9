#include "display/quads.h"
#include <cmath>

void Quads::findVisible(const Rectangle& area, const Sheet& white)
{
    const auto hidesAll = [&](int quad) {
        const auto& [sheet, clip] = brush(quad);
        const auto* corners = vertices() + quad * 4;
        const auto isOpaque = [](const Vertex& corner) { return corner.rgba >> 24 == 255; };
        if (sheet != &white || !std::all_of(corners, corners + 4, isOpaque))
            return false;
        const Point from = corners[0].at, to = corners[3].at;
        const bool isUpright = corners[1].at == Point{to.x, from.y} && corners[2].at == Point{from.x, to.y};
        constexpr float Half = 0.5f; // a pixel belongs to a quad that contains its middle
        return isUpright && std::max(from.x, float(clip.left)) < area.x + Half
            && std::max(from.y, float(clip.top)) < area.y + Half && std::min(to.x, float(clip.right)) > area.right() - Half
            && std::min(to.y, float(clip.bottom)) > area.bottom() - Half;
    };
    m_firstVisible = std::max(m_size - 1, 0);
    while (m_firstVisible > 0 && !hidesAll(m_firstVisible))
        --m_firstVisible;
}

Clip Quads::difference(const Quads& other) const
{
    const auto isSame = [&](int own, int others) {
        return brush(own) == other.brush(others)
            && std::memcmp(vertices() + own * 4, other.vertices() + others * 4, sizeof(Quad)) == 0;
    };
    const int most = std::min(m_size, other.m_size);
    int before = 0, behind = 0; // how many quads are the same, at the start and at the end
    while (before < most && isSame(before, before))
        ++before;
    while (behind < most - before && isSame(m_size - 1 - behind, other.m_size - 1 - behind))
        ++behind;

    Clip all{32767, 32767, -32768, -32768};
    for (const auto* quads : {this, &other})
        for (int i = std::max(before, quads->m_firstVisible); i < quads->m_size - behind; ++i) {
            const auto* corners = quads->vertices() + i * 4;
            const auto [left, right] = std::minmax({corners[0].at.x, corners[1].at.x, corners[2].at.x, corners[3].at.x});
            const auto [top, bottom] = std::minmax({corners[0].at.y, corners[1].at.y, corners[2].at.y, corners[3].at.y});
            const auto& clip = quads->brush(i).clip;
            const auto within = [](float edge, float least, float most) { return std::int16_t(std::clamp(edge, least, most)); };
            all.left = std::min(all.left, within(std::floor(left), clip.left, clip.right));
            all.top = std::min(all.top, within(std::floor(top), clip.top, clip.bottom));
            all.right = std::max(all.right, within(std::ceil(right), clip.left, clip.right));
            all.bottom = std::max(all.bottom, within(std::ceil(bottom), clip.top, clip.bottom));
        }
    return all;
}

void Quads::widen(int count)
{
    const auto size = std::max(m_brushes.size() * 2, std::size_t(m_size + count));
    m_vertices.resize(size * 4);
    m_brushes.resize(size); // last: reserve() relies on this size, and the line before may find no memory
}
