#pragma once
#include "display/painter.h"
#include <functional>

class FilterSheets;

// Draws on the GPU. It needs the current GL context from its first frame on. What it does with sheets is in
// renderer_sheets.cpp.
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
    // Draws into a sheet at once, even while a frame is being collected: for filters, caches and drawable textures. `place`
    // turns the coordinates that `paint` uses into sheet pixels.
    using Paint = std::function<void(Painter&)>;
    void drawInto(Sheet& target, const Matrix& place, const Paint& paint);
    // The same in two steps, for who wants to compare first: quads that do not differ give the same picture. They are valid
    // until the next call, and may be swapped with others.
    Quads& collect(const Matrix& place, const Paint& paint);
    void drawInto(Sheet& target, const Quads& quads);
    // Reads a part of the last frame, before the window has shown it. `part` counts from the bottom.
    Bitmap read(const Rectangle& part);
    // Filters with a shader of their own get GL names here, which are valid until the next frame. They may change any GL
    // state: the renderer sets again what it needs.
    unsigned texture(const Sheet& sheet); // bound to the active unit
    unsigned framebuffer(const Sheet& sheet);
    // Uploads at most so many bytes of a new sheet to the GPU, between frames, so that a large sheet delays none of them when it
    // is first drawn. Returns true once all of it is there.
    bool upload(const Sheet& sheet, int bytes);

    const Sheet& white() const { return m_white; } // a single pixel, for plain colours

    FilterSheets& filters() { return *m_filters; }

    bool needsFrame() const; // true if a sheet has changed since the last frame, or after startAnew()
    void contextLost(); // all is made anew at the next frame

    // Sets how many sheets a draw call may use, at most 4. Otherwise the renderer takes what suits the machine.
    void setSheetsPerCall(int most) { m_mostSheets = most; }
    struct Figures {
        int drawCalls = 0, quads = 0;
    };
    const Figures& lastFrame() const { return m_lastFrame; }

    // Quads are kept from frame to frame. So a place on a sheet that was drawn from may change its content only in a new
    // round, for which all quads are collected anew. startAnew() asks for one; it comes with the next frame.
    unsigned round() const { return m_round; }
    void startAnew() { m_renewing = true; }

private:
    static constexpr int MOST_SHEETS = 4; // in one draw call
    enum class Rows { FromTop, FromBottom }; // a sheet's first row lies at the bottom of the picture that GL draws
    struct Batch;
    struct Program {
        unsigned name = 0;
        int view = 0, sheets = 0; // where GL keeps the shader's uniform variables of these names
    };
    void prepare();
    void prepareCall(const Batch& batch, Size target, Rows rows);
    void make(const Sheet& sheet);
    void copy(const Sheet::Part& part, const Sheet& sheet);
    void copyWindow(const Sheet& sheet);
    void show(const Clip& part, Size window, Colour background);
    void hold(const Sheet& sheet);
    void aim(unsigned framebuffer, Size size);
    void submit(const Quads& quads, const Clip& part, Size target, Rows rows);
    void clip(const Clip& clip, Size target, Rows rows);
    void setFirstQuad(int quad);

    std::shared_ptr<Sheet::Context> m_context;
    Sheet m_white{Bitmap{1, 1, {255, 255, 255, 255}}};
    std::unique_ptr<FilterSheets> m_filters;
    std::array<Program, 2> m_programs; // for one sheet, and for several
    int m_mostSheets = 0; // 0 until the first frame
    unsigned m_vertexBuffer = 0, m_indexBuffer = 0;
    unsigned m_target = 0; // the framebuffer that is drawn into; 0 is the window
    Painter m_frame{*this};
    std::vector<std::shared_ptr<const Sheet>> m_shownSheets; // live as long as the frame that shows them
    Size m_window; // of the last frame
    std::shared_ptr<Sheet> m_kept; // the window's picture from before
    float m_keptAlpha = 0;
    std::vector<std::unique_ptr<Painter>> m_inner; // painters for drawing into sheets, one for each level of drawInto() calls
    std::size_t m_depth = 0;
    Figures m_lastFrame;
    unsigned m_round = 0;
    bool m_renewing = false;
};
