#pragma once
#include "display/texture.h"
#include <functional>
#include <memory>
#include <optional>

class Renderer;

// One picture on the GPU. It is made there when it is first drawn, and again after the graphics context was lost, so it
// can be created anywhere on the main thread.
class Page : public std::enable_shared_from_this<Page> {
public:
    using Reload = std::function<Bitmap()>;
    // With `reload` the page frees its pixels once the GPU has them, and calls `reload` when it needs them again.
    explicit Page(Bitmap pixels, Reload reload = {});
    // Makes a transparent page, for write() or Renderer::drawInto().
    Page(int width, int height);
    ~Page();
    Page(const Page&) = delete;
    Page& operator=(const Page&) = delete;

    int width() const { return m_width; }
    int height() const { return m_height; }
    // Replaces a part, whose place must lie inside the page.
    void write(int x, int y, const Bitmap& part);

private:
    friend class Renderer;
    friend class Painter;
    friend TexturePtr smoothed(const TexturePtr& texture);
    struct Context;
    static constexpr int BORDER = 4; // transparent pixels around a smooth copy, wide enough for its smaller versions
    struct Part {
        std::shared_ptr<const Page> page;
        Rectangle region;
    };
    void change() const; // its picture is another one from now on
    int m_width, m_height;
    const std::uint8_t m_number; // tells pages apart in a draw call; when there are very many, some share one
    mutable std::uint32_t m_content; // the number, and above it a count that is new whenever the picture changes
    Reload m_reload;
    std::optional<Part> m_original; // what this page is a smooth copy of
    mutable std::vector<std::pair<Rectangle, std::weak_ptr<Page>>> m_copies; // smooth copies of parts of this page
    // The renderer's own data about this page.
    mutable std::vector<std::uint8_t> m_pixels; // alpha multiplied in
    mutable std::shared_ptr<Context> m_context;
    mutable unsigned m_texture = 0, m_framebuffer = 0;
    mutable int m_changedFrom = 0, m_changedTo = 0; // the rows that the GPU does not have yet
};

// A texture of its own that shows the whole bitmap. `scale`: bitmap pixels for one stage pixel.
TexturePtr makeTexture(Bitmap pixels, float scale = 1, Page::Reload reload = {});
// A part of a page, in page pixels.
TexturePtr makeTexture(std::shared_ptr<Page> page, Rectangle region, float scale = 1);
// Copies the picture to a page of its own, with smaller versions of it. So the copy looks smooth when it is shrunk, and nothing
// of the picture's neighbours on an atlas shines in. A picture that changes later must not be smoothed.
TexturePtr smoothed(const TexturePtr& texture);
