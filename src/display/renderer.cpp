#include "display/renderer.h"
#include "display/filter_sheets.h"
#include "display/node.h"
#include "display/program.h"
#include "display/sheet_context.h"
#include "platform/draws_in_software.h"
#include <GLES2/gl2.h>
#include <cstddef>
#include <string>
#include <utility>

namespace {
enum Attribute : GLuint { At, PlaceInSheet, InkColour, Number };
constexpr int MOST_QUADS = 16384; // whose corners 16-bit indices can reach

const char* const VERTEX_SHADER = R"(
attribute vec2 at;
attribute vec2 place;
attribute vec4 ink;
attribute float number;
uniform vec4 view;
uniform vec3 sheets[4]; // number, and the size of a part of a pixel
varying vec2 vPlace;
varying vec4 vInk;
varying float vSheet;
void main() {
    int sheet = number == sheets[1].x ? 1 : number == sheets[2].x ? 2 : number == sheets[3].x ? 3 : 0;
    gl_Position = vec4(at * view.xy + view.zw, 0.0, 1.0);
    vPlace = place * sheets[sheet].yz;
    vInk = ink;
    vSheet = float(sheet);
})";

const char* const ONE_SHEET = R"(
precision mediump float;
uniform sampler2D sheet0;
varying highp vec2 vPlace;
varying vec4 vInk;
void main() {
    gl_FragColor = texture2D(sheet0, vPlace) * vInk;
})";

const char* const SEVERAL_SHEETS = R"(
precision mediump float;
uniform sampler2D sheet0, sheet1, sheet2, sheet3;
varying highp vec2 vPlace;
varying vec4 vInk;
varying float vSheet;
void main() {
    vec4 texel;
    if (vSheet < 0.5) texel = texture2D(sheet0, vPlace);
    else if (vSheet < 1.5) texel = texture2D(sheet1, vPlace);
    else if (vSheet < 2.5) texel = texture2D(sheet2, vPlace);
    else texel = texture2D(sheet3, vPlace);
    gl_FragColor = texel * vInk;
})";
}

Renderer::Renderer()
    : m_context(std::make_shared<Sheet::Context>())
    , m_filters(std::make_unique<FilterSheets>(*this))
{
}

Renderer::~Renderer()
{
    m_context->lost = true;
}

void Renderer::contextLost()
{
    m_context->lost = true;
    m_context = std::make_shared<Sheet::Context>();
    m_filters = std::make_unique<FilterSheets>(*this);
    m_vertexBuffer = 0;
    m_renewing = true;
    m_window = {};
}

void Renderer::prepare()
{
    if (!m_vertexBuffer) {
        for (std::size_t i = 0; i < m_programs.size(); ++i) {
            const GLuint program = makeProgram(VERTEX_SHADER, i ? SEVERAL_SHEETS : ONE_SHEET, {"at", "place", "ink", "number"});
            glUseProgram(program);
            for (int unit = 0; unit < MOST_SHEETS; ++unit)
                glUniform1i(glGetUniformLocation(program, ("sheet" + std::to_string(unit)).c_str()), unit);
            m_programs[i] = {program, glGetUniformLocation(program, "view"), glGetUniformLocation(program, "sheets")};
        }
        // Without a graphics chip every pixel would read all the sheets that a draw call may use: measured, a frame then takes
        // three times as long. There each sheet has its own calls, which cost next to nothing.
        if (m_mostSheets == 0)
            m_mostSheets = drawsInSoftware() ? 1 : MOST_SHEETS;
        std::vector<std::uint16_t> indices;
        for (int quad = 0; quad < MOST_QUADS; ++quad)
            for (const int corner : {0, 1, 2, 2, 1, 3})
                indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
        glGenBuffers(1, &m_indexBuffer);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
        glGenBuffers(1, &m_vertexBuffer);
    }
    if (!m_context->textures.empty()) {
        glDeleteTextures(GLsizei(m_context->textures.size()), m_context->textures.data());
        glDeleteFramebuffers(GLsizei(m_context->framebuffers.size()), m_context->framebuffers.data());
        m_context->textures.clear();
        m_context->framebuffers.clear();
    }
}

void Renderer::draw(const Node& node, const Matrix& place, Size window, Colour background, Before before)
try {
    bool isNew = before == Before::Clear || m_renewing;
    prepare();
    if (std::exchange(m_renewing, false)) {
        m_frame.forget();
        ++m_round;
        m_filters->startRound();
    }
    m_frame.update(node, place);
    if (m_keptAlpha <= 0 || m_window != window)
        m_kept.reset();
    if (m_kept) {
        m_frame.m_place = {};
        m_frame.quad(*m_kept, {0, window.height, window.width, -window.height}, // GL counts its rows from below
            {0, 0, window.width, window.height}, {.alpha = m_keptAlpha});
    }
    Rectangle picture{0, 0, window.width, window.height};
    if (node.clip()) // there are bars beside the stage
        picture = intersection(picture, place.around(*node.clip()));
    m_frame.m_quads.findVisible(picture, m_white);
    isNew |= m_context->changed;
    const auto part = isNew ? Clip() : m_frame.m_quads.difference(m_frame.m_last);
    if (part.isEmpty())
        return;
    m_lastFrame = {};
    m_shownSheets.clear();
    show(part, window, background);
    m_window = window;
    m_context->changed = false;
} catch (...) { // there was no memory: what has been made of this frame is of no use to the next one
    m_window = {};
    m_depth = 0;
    m_renewing = true;
    throw;
}

void Renderer::show(const Clip& part, Size window, Colour background)
{
    const auto channel = [background](int shift) { return float(background >> shift & 255) / 255; };
    aim(0, window);
    clip(part, window, Rows::FromTop);
    glClearColor(channel(16), channel(8), channel(0), 1);
    glClear(GL_COLOR_BUFFER_BIT);
    submit(m_frame.m_quads, part, window, Rows::FromTop);
}

void Renderer::keepPicture(Size window, Colour background, Before before)
{
    int most = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &most);
    most = std::min(most, 0xFFFF / Vertex::PIXEL_PARTS); // Vertex::place has 16 bits for each side
    // Nothing is shown yet, or the window is larger than a sheet can be.
    if (m_window != window || std::max(window.width, window.height) > float(most))
        return;
    if (before == Before::Clear) // the window has not kept the last frame, so it is drawn once more
        show({}, window, background);
    aim(0, window);
    m_kept = std::make_shared<Sheet>(int(window.width), int(window.height));
    copyWindow(*m_kept);
}

void Renderer::drawInto(Sheet& target, const Matrix& place, const Paint& paint)
{
    drawInto(target, collect(place, paint));
}

Quads& Renderer::collect(const Matrix& place, const Paint& paint)
{
    prepare();
    if (m_inner.size() == m_depth)
        m_inner.emplace_back(new Painter(*this));
    auto& painter = *m_inner[m_depth++];
    painter.start(place);
    paint(painter);
    --m_depth;
    return painter.m_quads;
}

void Renderer::drawInto(Sheet& target, const Quads& quads)
{
    const Size size{float(target.width()), float(target.height())};
    aim(framebuffer(target), size);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    submit(quads, {}, size, Rows::FromBottom);
    m_target = 0;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    m_context->changed = true;
}

void Renderer::aim(unsigned framebuffer, Size size)
{
    m_target = framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, GLsizei(size.width), GLsizei(size.height));
    glDisable(GL_SCISSOR_TEST);
}

// Quads that one call can draw.
struct Renderer::Batch {
    std::array<const Sheet*, MOST_SHEETS> sheets{};
    int sheetCount = 0;
    Clip clip;
    int mostSheets = 1;

    bool take(const Brush& brush)
    {
        if (brush.clip != clip)
            return false;
        const auto end = sheets.begin() + sheetCount;
        if (std::find(sheets.begin(), end, brush.sheet) != end)
            return true;
        // The shader finds a quad's sheet by its number, so no two sheets of a call may share one.
        if (sheetCount == mostSheets
            || std::any_of(sheets.begin(), end, [&](const Sheet* sheet) { return sheet->m_number == brush.sheet->m_number; }))
            return false;
        sheets[std::size_t(sheetCount++)] = brush.sheet;
        return true;
    }
};

// Draws only what lies in `part`.
void Renderer::submit(const Quads& quads, const Clip& part, Size target, Rows rows)
{
    if (quads.size() == 0)
        return;
    const int firstVisible = quads.firstVisible();
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(std::size_t(quads.size()) * sizeof(Quad)), quads.vertices(), GL_STREAM_DRAW);

    for (int start = firstVisible; start < quads.size(); start += MOST_QUADS) {
        setFirstQuad(start);
        const int stop = std::min(start + MOST_QUADS, quads.size());
        for (int first = start, end = start; first < stop; first = end) {
            Batch batch{{}, 0, quads.brush(first).clip, m_mostSheets};
            while (end < stop && batch.take(quads.brush(end)))
                end = quads.runEnd(end, stop);
            prepareCall(batch, target, rows);
            if (m_target == 0)
                for (int i = 0; i < batch.sheetCount; ++i)
                    hold(*batch.sheets[std::size_t(i)]);
            clip(batch.clip & part, target, rows);
            glDrawElements(GL_TRIANGLES, (end - first) * 6, GL_UNSIGNED_SHORT,
                reinterpret_cast<const void*>(std::size_t(first - start) * 6 * sizeof(std::uint16_t)));
            ++m_lastFrame.drawCalls;
        }
    }
    m_lastFrame.quads += quads.size() - firstVisible;
}

void Renderer::setFirstQuad(int quad)
{
    const auto field
        = [quad](std::size_t offset) { return reinterpret_cast<const void*>(std::size_t(quad) * sizeof(Quad) + offset); };
    for (GLuint i = At; i <= Number; ++i)
        glEnableVertexAttribArray(i);
    glVertexAttribPointer(At, 2, GL_FLOAT, false, sizeof(Vertex), field(offsetof(Vertex, at)));
    glVertexAttribPointer(PlaceInSheet, 2, GL_UNSIGNED_SHORT, false, sizeof(Vertex), field(offsetof(Vertex, place)));
    glVertexAttribPointer(InkColour, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), field(offsetof(Vertex, rgba)));
    glVertexAttribPointer(Number, 1, GL_UNSIGNED_BYTE, false, sizeof(Vertex), field(offsetof(Vertex, sheet)));
}

void Renderer::prepareCall(const Batch& batch, Size target, Rows rows)
{
    std::array<std::array<float, 3>, MOST_SHEETS> sheets;
    sheets.fill({-1, 0, 0});
    for (int unit = batch.sheetCount - 1; unit >= 0; --unit) {
        const auto& sheet = *batch.sheets[std::size_t(unit)];
        glActiveTexture(GLenum(GL_TEXTURE0 + unit)); // the first one stays active
        texture(sheet);
        sheets[std::size_t(unit)] = {float(sheet.m_number), 1.f / float(sheet.m_width * Vertex::PIXEL_PARTS),
            1.f / float(sheet.m_height * Vertex::PIXEL_PARTS)};
    }
    const auto& program = m_programs[batch.sheetCount > 1];
    glUseProgram(program.name);
    const float x = 2 / target.width, y = 2 / target.height; // GL's places go from -1 to 1, and upwards
    glUniform4f(program.view, x, rows == Rows::FromTop ? -y : y, -1, rows == Rows::FromTop ? 1 : -1);
    glUniform3fv(program.sheets, MOST_SHEETS, sheets[0].data());
}

void Renderer::clip(const Clip& clip, Size target, Rows rows)
{
    if (clip == Clip{}) {
        glDisable(GL_SCISSOR_TEST);
        return;
    }
    const int left = std::max<int>(clip.left, 0), right = std::min(int(clip.right), int(target.width));
    const int top = std::max<int>(clip.top, 0), bottom = std::min(int(clip.bottom), int(target.height));
    glEnable(GL_SCISSOR_TEST);
    glScissor(
        left, rows == Rows::FromTop ? int(target.height) - bottom : top, std::max(right - left, 0), std::max(bottom - top, 0));
}
