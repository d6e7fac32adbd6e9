#pragma once
#include "display/painter.h"
#include <functional>

class FilterPages;

// Draws on the GPU. Needs the current GL context from its first frame on. renderer_pages.cpp brings the pages there.
class Renderer {
public:
    Renderer();
    ~Renderer();
    enum class Before { Clear, Keep };
    // Draws the node with all below it. Where the window keeps the last frame, only what has changed is drawn.
    void draw(const Node& node, const Matrix& place, Size window, Colour background, Before before);
    // What the window shows now lies over the frames to come, as opaque as told, until one is drawn without it.
    void keepPicture(Size window, Colour background, Before before);
    void setKept(float alpha) { m_keptAlpha = alpha; }
    // Draws into a page, now, also while a frame is being collected: for filters, caches and drawable textures. `place`
    // leads from the coordinates that `paint` uses to page pixels.
    // With `drawn`, a number that the caller keeps, false is returned and nothing done if the quads are still those of the
    // last time.
    bool drawInto(Page& target, const Matrix& place, const std::function<void(Painter&)>& paint, Before before = Before::Clear,
        std::uint64_t* drawn = nullptr);
    Bitmap read(const Rectangle& part); // of the last frame, before the window has shown it; counted from below
    // For filters with a shader of their own: GL names, valid until the next frame. Whatever GL state is changed, the
    // renderer sets again what it needs.
    unsigned texture(const Page& page); // bound to the active unit
    unsigned framebuffer(const Page& page);
    // Takes up to so many bytes of a new page to the GPU, between frames, so that a large one stops none of them when it is
    // first drawn. True: all of it is there.
    bool bring(const Page& page, int bytes);

    const Page& white() const { return m_white; } // a single pixel, for plain colours

    FilterPages& filters() { return *m_filters; }

    bool hasChangedPages() const; // since the last frame, or all is to be made anew
    void contextLost(); // all is made anew at the next frame

    // How many pages a draw call may use, if not what suits the machine. At most 4.
    void setPagesPerCall(int most) { m_mostPages = most; }
    struct Figures {
        int drawCalls = 0, quads = 0;
    };
    const Figures& lastFrame() const { return m_lastFrame; }

    // Quads are kept from frame to frame, so a place on a page that was drawn from may change its content only in a new
    // round, for which all are collected anew. Asking for one is enough: it comes with the next frame.
    unsigned round() const { return m_round; }
    void startAnew() { m_renewing = true; }

private:
    static constexpr int MostPages = 4; // in one draw call
    enum class Rows { FromTop, FromBottom }; // a page's first row lies at the bottom of the picture that GL draws
    struct Batch;
    struct Program {
        unsigned name = 0;
        int view = 0, pages = 0;
    };
    void prepare();
    void prepare(const Batch& batch, Size target, Rows rows);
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
    int m_mostPages = 0; // until the first frame
    unsigned m_vertexBuffer = 0, m_indexBuffer = 0;
    unsigned m_target = 0; // the framebuffer that is drawn into
    Painter m_frame{*this};
    Quads m_shown; // by a window that keeps it
    std::vector<std::shared_ptr<const Page>> m_shownPages; // live as long as the frame that shows them
    Size m_window; // of the last frame
    std::shared_ptr<Page> m_kept; // the window's picture from before
    float m_keptAlpha = 0;
    std::vector<std::unique_ptr<Painter>> m_inner; // for pages, one inside the other
    std::size_t m_depth = 0;
    Figures m_lastFrame;
    unsigned m_round = 0;
    bool m_renewing = false;
};
