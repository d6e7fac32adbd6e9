#include "display/quads.h"
#include <cmath>

void Quads::clear()
{
    m_size = 0;
    start();
}

void Quads::start()
{
    m_rest = 0;
    m_restEnd = m_size;
    m_size = 0;
    m_firstVisible = 0;
    m_shift = 0;
}

void Quads::findVisible(const Rectangle& area, const Page& white)
{
    const auto hidesAll = [&](int quad) {
        const auto& [page, clip] = brush(quad);
        const auto* corners = vertices() + quad * 4;
        const auto isOpaque = [](const Vertex& corner) { return corner.rgba >> 24 == 255; };
        if (page != &white || !std::all_of(corners, corners + 4, isOpaque))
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

void Quads::move(int from, int to, int count)
{
    std::memmove(&m_vertices[std::size_t(to) * 4], &m_vertices[std::size_t(from) * 4], std::size_t(count) * sizeof(Quad));
    std::copy_n(m_brushes.begin() + from, count, m_brushes.begin() + to);
}

void Quads::widen()
{
    constexpr int Least = 256;
    const int rest = m_restEnd - m_rest;
    if (m_restEnd + Least > int(m_brushes.size())) {
        const auto size = std::max(m_brushes.size() * 2, std::size_t(Least) * 4);
        m_brushes.resize(size);
        m_vertices.resize(size * 4);
    }
    const int target = int(m_brushes.size()) - rest;
    if (rest > 0) {
        std::memmove(
            &m_vertices[std::size_t(target) * 4], &m_vertices[std::size_t(m_rest) * 4], std::size_t(rest) * sizeof(Quad));
        std::copy_backward(m_brushes.begin() + m_rest, m_brushes.begin() + m_restEnd, m_brushes.end());
    }
    m_shift += target - m_rest;
    m_rest = target;
    m_restEnd = target + rest;
}
