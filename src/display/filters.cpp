#include "display/filters.h"
#include "display/filter_sheets.h"
#include "display/halo.h"
#include "display/node.h"
#include "display/renderer.h"
#include "display/text.h"
#include <cmath>

namespace {
float scaleOf(const Matrix& place)
{
    return std::sqrt(std::abs(place.a * place.d - place.b * place.c));
}

// A picture of a node that is drawn once and kept.
class KeptPicture {
public:
    bool isFresh() const { return !m_picture.kept.expired(); }
    // `room` is added on all sides. For `halo` see Painter. `finish` makes the picture from a sheet that shows the node, and is
    // told how many pixels of this sheet make one of the node's: `scale`, or fewer for what is very large.
    template <class Finish>
    void update(Painter& painter, const Node& node, float room, float scale, const Halo* halo, Finish finish)
    {
        const auto bounds = node.shownBounds();
        m_area = {bounds.x - room, bounds.y - room, bounds.width + 2 * room, bounds.height + 2 * room};
        scale = std::min(scale, LARGEST / std::max(m_area.width, m_area.height));
        const int width = int(std::ceil(m_area.width * scale)), height = int(std::ceil(m_area.height * scale));
        m_isEmpty = bounds.width <= 0 || bounds.height <= 0 || width < 1 || height < 1;
        if (m_isEmpty)
            return;
        m_area.width = float(width) / scale;
        m_area.height = float(height) / scale;
        const auto paint = [&](Painter& inner) {
            inner.halo = halo;
            inner.contents(node);
        };
        const Matrix place{scale, 0, 0, scale, -m_area.x * scale, -m_area.y * scale};
        auto& renderer = painter.renderer();
        auto& quads = renderer.collect(place, paint);
        if (isFresh() && m_picture.region.width == float(width) && m_picture.region.height == float(height)
            && quads.difference(m_drawn).isEmpty())
            return;
        Sheet sheet(width, height);
        renderer.drawInto(sheet, quads);
        finish(sheet, scale, m_picture);
        std::swap(quads, m_drawn);
    }
    void draw(Painter& painter, Point offset, Ink ink) const
    {
        if (!m_isEmpty)
            painter.quad(
                *m_picture.sheet, m_picture.region, {m_area.x + offset.x, m_area.y + offset.y, m_area.width, m_area.height}, ink);
    }

private:
    static constexpr float LARGEST = 1500; // pixels to a side
    FilterSheets::Picture m_picture;
    Rectangle m_area; // where it lies, in the node's own coordinates
    bool m_isEmpty = true;
    Quads m_drawn; // what the picture shows
};

class HaloEffect final : public Effect {
public:
    explicit HaloEffect(const Halo& halo)
        : m_halo(halo)
    {
    }
    void draw(Painter& painter, const Node& node, bool changed) override
    {
        if (!painter.halo) { // a halo has no halo of its own
            if (changed)
                m_onlyText = hasOnlyText(node);
            if (m_onlyText) {
                painter.halo = &m_halo;
                painter.contents(node);
                painter.halo = nullptr;
            } else {
                drawKept(painter, node, changed);
            }
        }
        painter.contents(node);
    }

private:
    static bool hasOnlyText(const Node& node)
    {
        if (!dynamic_cast<const Text*>(&node) && node.ownBounds() != Rectangle{})
            return false;
        return std::all_of(node.children().begin(), node.children().end(),
            [](const auto& child) { return !child->isVisible() || child->alpha() <= 0 || hasOnlyText(*child); });
    }
    void drawKept(Painter& painter, const Node& node, bool changed)
    {
        const float scale = scaleOf(painter.matrix());
        if (scale <= 0)
            return;
        constexpr float Larger = 1.3f, Smaller = 0.7f; // a halo is soft enough to be scaled so much
        if (changed || !m_kept.isFresh() || scale > m_scale * Larger || scale < m_scale * Smaller) {
            m_scale = scale;
            const auto blur = [&](const Sheet& shape, float pixels, FilterSheets::Picture& result) {
                painter.renderer().filters().blur(shape, m_halo.sigma * pixels, m_halo.strength, result);
            };
            constexpr float Reach = 3; // sigmas: farther away, next to nothing is left of a blur
            const float density = scale / float(m_halo.spread(scale).step()); // a soft halo needs fewer pixels
            m_kept.update(painter, node, Reach * m_halo.sigma, density, &Halo::ONLY_PICTURES, blur);
        }
        m_kept.draw(painter, m_halo.offset, {m_halo.colour, m_halo.alpha});
    }

    Halo m_halo;
    KeptPicture m_kept; // the halo of what is not text
    float m_scale = 0;
    bool m_onlyText = false;
};

class Recoloured final : public Effect {
public:
    Recoloured(float brightness, float saturation)
        : m_brightness(brightness)
        , m_saturation(saturation)
    {
    }
    void draw(Painter& painter, const Node& node, bool changed) override
    {
        if (painter.halo) // it is made from the shape alone, so the colours do not matter
            return painter.contents(node);
        const float scale = scaleOf(painter.matrix());
        constexpr float Unseen = 0.02f;
        if (changed || !m_kept.isFresh() || std::abs(scale - m_scale) > Unseen * scale) {
            m_scale = scale;
            const auto recolour = [&](const Sheet& picture, float, FilterSheets::Picture& result) {
                painter.renderer().filters().recolour(picture, m_brightness, m_saturation, result);
            };
            m_kept.update(painter, node, 0, scale, nullptr, recolour);
        }
        m_kept.draw(painter, {}, {});
    }

private:
    float m_brightness, m_saturation;
    KeptPicture m_kept;
    float m_scale = 0;
};
}

std::unique_ptr<Effect> glow(Colour colour, float alpha, float blur, float strength)
{
    // A thin blur leaves next to nothing beside an edge. This gain turns it into an outline.
    const float gain = strength * (1 + 5 / std::max(blur, 1.f));
    const float soft = blur / (2 + 0.15f * strength); // a strong halo reaches as far with less
    constexpr float Least = 0.36f; // the square of the smallest sigma
    return std::make_unique<HaloEffect>(Halo{colour, alpha, std::sqrt(Least + soft * soft), gain});
}

std::unique_ptr<Effect> dropShadow(float distance, float angle, Colour colour, float alpha, float blur)
{
    constexpr float LeastSigma = 0.3f; // the blur divides by sigma
    return std::make_unique<HaloEffect>(
        Halo{colour, alpha, std::max(blur / 2, LeastSigma), 1, {std::cos(angle) * distance, std::sin(angle) * distance}});
}

std::unique_ptr<Effect> recolour(float brightness, float saturation)
{
    return std::make_unique<Recoloured>(brightness, saturation);
}
