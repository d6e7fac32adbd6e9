#pragma once
#include "display/texture.h"
#include <functional>
#include <memory>
#include <optional>

class Renderer;

// One picture on the GPU. It is made there when it is first drawn, and again after the graphics context was lost, so it
// can be created anywhere on the main thread.
class Sheet : public std::enable_shared_from_this<Sheet> {
public:
    using Reload = std::function<Bitmap()>;
    // With `reload` the sheet frees its pixels once the GPU has them, and calls `reload` when it needs them again.
    explicit Sheet(Bitmap pixels, Reload reload = {});
    // Makes a transparent sheet, for write() or Renderer::drawInto().
    Sheet(int width, int height);
    ~Sheet();
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;

    int width() const { return m_width; }
    int height() const { return m_height; }
    // Replaces a part, whose place must lie inside the sheet.
    void write(int x, int y, const Bitmap& part);

private:
    friend class Renderer;
    friend class Painter;
    friend TexturePtr smoothed(const TexturePtr& texture);
    struct Context;
    static constexpr int BORDER = 4; // transparent pixels around a smooth copy, wide enough for its smaller versions
    struct Part {
        std::shared_ptr<const Sheet> sheet;
        Rectangle region;
    };
    void change() const; // its picture is another one from now on
    int m_width, m_height;
    const std::uint8_t m_number; // tells sheets apart in a draw call; when there are very many, some share one
    mutable std::uint32_t m_content; // the number, and above it a count that is new whenever the picture changes
    Reload m_reload;
    std::optional<Part> m_original; // what this sheet is a smooth copy of
    mutable std::vector<std::pair<Rectangle, std::weak_ptr<Sheet>>> m_copies; // smooth copies of parts of this sheet
    // The renderer's own data about this sheet.
    mutable std::vector<std::uint8_t> m_pixels; // alpha multiplied in
    mutable std::shared_ptr<Context> m_context;
    mutable unsigned m_texture = 0, m_framebuffer = 0;
    mutable int m_changedFrom = 0, m_changedTo = 0; // the rows that the GPU does not have yet
};

// A texture of its own that shows the whole bitmap. `scale`: bitmap pixels for one stage pixel.
TexturePtr makeTexture(Bitmap pixels, float scale = 1, Sheet::Reload reload = {});
// A part of a sheet, in sheet pixels.
TexturePtr makeTexture(std::shared_ptr<Sheet> sheet, Rectangle region, float scale = 1);
// Copies the picture to a sheet of its own, with smaller versions of it. So the copy looks smooth when it is shrunk, and nothing
// of the picture's neighbours on an atlas shines in. A picture that changes later must not be smoothed.
TexturePtr smoothed(const TexturePtr& texture);
