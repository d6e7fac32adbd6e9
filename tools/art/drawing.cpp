#include "drawing.h"
#include <cairo.h>
#include <librsvg/rsvg.h>
#include <stdexcept>

Pixels draw(const std::string& svg, int width, int height)
{
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    if (!handle)
        throw std::runtime_error(error->message);
    double ownWidth = 0, ownHeight = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(handle, &ownWidth, &ownHeight))
        throw std::runtime_error("width and height are missing");

    Pixels result{width, height, std::vector<std::uint32_t>(std::size_t(width) * height)};
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(result.argb.data()), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* context = cairo_create(surface);
    cairo_scale(context, width / ownWidth, height / ownHeight);
    const RsvgRectangle whole{0, 0, ownWidth, ownHeight};
    const bool drawn = rsvg_handle_render_document(handle, context, &whole, &error);
    cairo_destroy(context);
    cairo_surface_finish(surface);
    cairo_surface_destroy(surface);
    g_object_unref(handle);
    if (!drawn)
        throw std::runtime_error(error->message);
    return result;
}

Area visiblePart(const Pixels& picture)
{
    int left = picture.width, top = picture.height, right = -1, bottom = -1;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (picture.at(x, y) >> 24) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = y;
            }
    return right < 0 ? Area{0, 0, 1, 1} : Area{left, top, right - left + 1, bottom - top + 1};
}
