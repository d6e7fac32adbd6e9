#include "platform/native/native_font.h"
#include <algorithm>
#include <pango/pangocairo.h>

struct NativeFont::Layout {
    Layout() = default;
    ~Layout()
    {
        pango_font_description_free(font);
        g_object_unref(layout);
        g_object_unref(context);
    }
    Layout(const Layout&) = delete;
    Layout& operator=(const Layout&) = delete;

    PangoContext* const context = pango_font_map_create_context(pango_cairo_font_map_get_default());
    PangoLayout* const layout = pango_layout_new(context);
    PangoFontDescription* const font = pango_font_description_from_string("sans-serif");
};

NativeFont::NativeFont() = default;
NativeFont::~NativeFont() = default;

NativeFont::Layout& NativeFont::lay(std::string_view word, bool bold, float size)
{
    if (!m_layout)
        m_layout = std::make_unique<Layout>();
    pango_font_description_set_weight(m_layout->font, bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_absolute_size(m_layout->font, double(size) * PANGO_SCALE);
    pango_layout_set_font_description(m_layout->layout, m_layout->font);
    pango_layout_set_text(m_layout->layout, word.data(), int(word.size()));
    return *m_layout;
}

float NativeFont::width(std::string_view word, bool bold)
{
    constexpr float Measured = 100;
    auto* const layout = lay(word, bold, Measured).layout;
    if (pango_layout_get_unknown_glyphs_count(layout) > 0)
        return 0;
    PangoRectangle place;
    pango_layout_get_extents(layout, nullptr, &place);
    return float(place.width) / PANGO_SCALE / Measured;
}

DeviceFont::Picture NativeFont::write(std::string_view word, bool bold, float size)
{
    auto* const line = pango_layout_get_line_readonly(lay(word, bold, size).layout, 0);
    PangoRectangle ink;
    pango_layout_line_get_pixel_extents(line, &ink, nullptr);
    constexpr int Edge = 1, Largest = 4096; // pixels; soft rims may reach beyond the ink
    if (ink.width <= 0 || ink.height <= 0 || std::max(ink.width, ink.height) > Largest)
        return {};
    Picture picture{ink.x - Edge, ink.y - Edge, ink.width + 2 * Edge, ink.height + 2 * Edge};
    auto* const surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height);
    auto* const cairo = cairo_create(surface);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    cairo_move_to(cairo, -picture.left, -picture.top);
    pango_cairo_show_layout_line(cairo, line);
    cairo_destroy(cairo);

    cairo_surface_flush(surface);
    for (int row = 0; row < picture.height; ++row) {
        const auto* const pixels
            = cairo_image_surface_get_data(surface) + std::ptrdiff_t(row) * cairo_image_surface_get_stride(surface);
        for (int x = 0; x < picture.width; ++x) {
            std::uint32_t pixel; // its colours are multiplied by alpha
            std::copy_n(pixels + std::ptrdiff_t(x) * 4, 4, reinterpret_cast<std::uint8_t*>(&pixel));
            const auto alpha = pixel >> 24;
            for (const int shift : {16, 8, 0})
                picture.rgba.push_back(alpha ? std::uint8_t((pixel >> shift & 255) * 255 / alpha) : 0);
            picture.rgba.push_back(std::uint8_t(alpha));
        }
    }
    cairo_surface_destroy(surface);
    return picture;
}
