#pragma once
#include "display/texture.h"
#include <functional>
#include <memory>
#include <optional>

class Renderer;

// One picture on the GPU. It is made there when it is first drawn, and again after the graphics context was lost, so it
// can be created anywhere on the main thread.
class Page {
public:
    using Reload = std::function<Bitmap()>;
    // With `reload` the pixels are let go once the GPU has them, and asked for again when they are needed.
    explicit Page(Bitmap pixels, Reload reload = {});
    // Transparent, to be written (glyphs) or drawn into (Renderer::drawInto).
    Page(int width, int height);
    ~Page();
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    int width() const { return m_width; }
    int height() const { return m_height; }
    // Replaces a part, whose place must lie inside the page.
    void write(int x, int y, const Bitmap& part);
    // Much smaller than it is, a picture on this page then looks smooth. Takes more memory.
    void setSmooth() const { m_smooth = true; }

private:
    friend class Renderer;
    friend class Painter;
    struct Context;
    int m_width, m_height;
    const std::uint8_t m_number; // tells pages apart in a vertex; when there are very many, some share one
    Reload m_reload;
    // What the renderer knows of it.
    mutable std::vector<std::uint8_t> m_pixels; // alpha multiplied in
    mutable std::shared_ptr<Context> m_context;
    mutable unsigned m_texture = 0, m_framebuffer = 0;
    mutable int m_storedWidth = 0, m_storedHeight = 0; // the texture's size; the page is its upper left corner
    mutable int m_changedFrom = 0, m_changedTo = 0; // rows
    mutable bool m_smooth = false, m_smoothed = false;
};

// A texture of its own that shows the whole bitmap. `scale`: bitmap pixels for one stage pixel.
TexturePtr makeTexture(Bitmap pixels, float scale = 1, Page::Reload reload = {});
// A part of a page, in page pixels.
TexturePtr makeTexture(std::shared_ptr<Page> page, Rectangle region, float scale = 1);
