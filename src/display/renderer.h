#pragma once
#include "display/painter.h"
#include <functional>

class FilterPages;

// Draws on the GPU. It needs the current GL context from its first frame on. What it does with pages is in
// renderer_pages.cpp.
class Renderer {
public:
    Renderer();
    ~Renderer();
    enum class Before { Clear, Keep }; // what happens to the picture that is there already
    // Draws the node with all below it. Where the window keeps the last frame, only what has changed is drawn.
    void draw(const Node& node, const Matrix& place, Size window, Colour background, Before before);
    // Keeps the picture that the window shows now, and draws it over the next frames, so that it can fade out. Before each frame,
    // setKept() tells how opaque the picture is; 0 ends this.
    void keepPicture(Size window, Colour background, Before before);
    void setKept(float alpha) { m_keptAlpha = alpha; }
    // Draws into a page at once, even while a frame is being collected: for filters, caches and drawable textures. `place`
    // turns the coordinates that `paint` uses into page pixels.
    using Paint = std::function<void(Painter&)>;
    void drawInto(Page& target, const Matrix& place, const Paint& paint, Before before = Before::Clear);
    // The same in two steps, for who wants to compare first: quads that do not differ give the same picture. They are valid
    // until the next call, and may be swapped with others.
    Quads& collect(const Matrix& place, const Paint& paint);
    void drawInto(Page& target, const Quads& quads, Before before = Before::Clear);
    // Reads a part of the last frame, before the window has shown it. `part` counts from the bottom.
    Bitmap read(const Rectangle& part);
    // Filters with a shader of their own get GL names here, which are valid until the next frame. They may change any GL
    // state: the renderer sets again what it needs.
    unsigned texture(const Page& page); // bound to the active unit
    unsigned framebuffer(const Page& page);
    // Uploads at most so many bytes of a new page to the GPU, between frames, so that a large page delays none of them when it
    // is first drawn. Returns true once all of it is there.
    bool upload(const Page& page, int bytes);

    const Page& white() const { return m_white; } // a single pixel, for plain colours

    FilterPages& filters() { return *m_filters; }

    bool hasChangedPages() const; // true if one has changed since the last frame, or all must be made anew
    void contextLost(); // all is made anew at the next frame

    // Sets how many pages a draw call may use, at most 4. Otherwise the renderer takes what suits the machine.
    void setPagesPerCall(int most) { m_mostPages = most; }
    struct Figures {
        int drawCalls = 0, quads = 0;
    };
    const Figures& lastFrame() const { return m_lastFrame; }

    // Quads are kept from frame to frame. So a place on a page that was drawn from may change its content only in a new
    // round, for which all quads are collected anew. startAnew() asks for one; it comes with the next frame.
    unsigned round() const { return m_round; }
    void startAnew() { m_renewing = true; }

private:
    static constexpr int MOST_PAGES = 4; // in one draw call
    enum class Rows { FromTop, FromBottom }; // a page's first row lies at the bottom of the picture that GL draws
    struct Batch;
    struct Program {
        unsigned name = 0;
        int view = 0, pages = 0; // where GL keeps the shader's uniform variables of these names
    };
    void prepare();
    void prepareCall(const Batch& batch, Size target, Rows rows);
    void make(const Page& page);
    void copy(const Page::Part& part, const Page& page);
    void copyWindow(const Page& page);
    void show(const Clip& part, Size window, Colour background);
    void hold(const Page& page);
    void aim(unsigned framebuffer, Size size);
    void submit(const Quads& quads, const Clip& part, Size target, Rows rows);
    void clip(const Clip& clip, Size target, Rows rows);
    void readFrom(int quad);

    std::shared_ptr<Page::Context> m_context;
    Page m_white{Bitmap{1, 1, {255, 255, 255, 255}}};
    std::unique_ptr<FilterPages> m_filters;
    std::array<Program, 2> m_programs; // for one page, and for several
    int m_mostPages = 0; // 0 until the first frame
    unsigned m_vertexBuffer = 0, m_indexBuffer = 0;
    unsigned m_target = 0; // the framebuffer that is drawn into; 0 is the window
    Painter m_frame{*this};
    std::vector<std::shared_ptr<const Page>> m_shownPages; // live as long as the frame that shows them
    Size m_window; // of the last frame
    std::shared_ptr<Page> m_kept; // the window's picture from before
    float m_keptAlpha = 0;
    std::vector<std::unique_ptr<Painter>> m_inner; // painters for drawing into pages, one for each level of drawInto() calls
    std::size_t m_depth = 0;
    Figures m_lastFrame;
    unsigned m_round = 0;
    bool m_renewing = false;
};
