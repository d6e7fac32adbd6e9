#include "display/renderer.h"
#include "display/filter_pages.h"
#include "display/page_context.h"
#include "display/program.h"
#include <GLES2/gl2.h>
#include <cassert>
#include <cstddef>
#include <string>
#include <string_view>
#include <utility>

namespace {
enum Attribute : GLuint { At, Place, InkColour, Kind };

const char* const VertexShader = R"(
attribute vec2 at;
attribute vec2 place;
attribute vec4 ink;
attribute vec3 kind;
uniform vec4 view;
uniform vec3 pages;
varying vec2 vPlace;
varying vec4 vInk;
varying vec3 vKind;
void main() {
    gl_Position = vec4(at * view.xy + view.zw, 0.0, 1.0);
    vPlace = place * (1.0 / 32768.0);
    vInk = ink;
    vKind = vec3(kind.x == pages.x ? 0.0 : kind.x == pages.y ? 1.0 : kind.x == pages.z ? 2.0 : 3.0, kind.yz * (1.0 / 255.0));
})";

const char* const OnePage = R"(
precision mediump float;
uniform sampler2D page0;
varying highp vec2 vPlace;
varying vec4 vInk;
varying vec3 vKind;
void main() {
    gl_FragColor = max(texture2D(page0, vPlace), vec4(vKind.y)) * vInk * vec4(1.0, 1.0, 1.0, vKind.z);
})";

const char* const SeveralPages = R"(
precision mediump float;
uniform sampler2D page0, page1, page2, page3;
varying highp vec2 vPlace;
varying vec4 vInk;
varying vec3 vKind;
void main() {
    vec4 texel;
    if (vKind.x < 0.5) texel = texture2D(page0, vPlace);
    else if (vKind.x < 1.5) texel = texture2D(page1, vPlace);
    else if (vKind.x < 2.5) texel = texture2D(page2, vPlace);
    else texel = texture2D(page3, vPlace);
    gl_FragColor = max(texel, vec4(vKind.y)) * vInk * vec4(1.0, 1.0, 1.0, vKind.z);
})";
}

Renderer::Renderer()
    : m_context(std::make_shared<Page::Context>())
    , m_filters(std::make_unique<FilterPages>(*this))
{
}

Renderer::~Renderer()
{
    m_context->lost = true;
}

void Renderer::contextLost()
{
    m_context->lost = true;
    m_context = std::make_shared<Page::Context>();
    m_filters = std::make_unique<FilterPages>(*this);
    m_vertexBuffer = 0;
}

void Renderer::prepare()
{
    if (!m_vertexBuffer) {
        for (std::size_t i = 0; i < m_programs.size(); ++i) {
            const GLuint program = makeProgram(VertexShader, i ? SeveralPages : OnePage, {"at", "place", "ink", "kind"});
            glUseProgram(program);
            for (int unit = 0; unit < Painter::MostPages; ++unit)
                glUniform1i(glGetUniformLocation(program, ("page" + std::to_string(unit)).c_str()), unit);
            m_programs[i] = {program, glGetUniformLocation(program, "view"), glGetUniformLocation(program, "pages")};
        }
        std::vector<std::uint16_t> indices;
        for (int quad = 0; quad < 16384; ++quad)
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

// Leaves the page's texture bound.
unsigned Renderer::texture(const Page& page)
{
    if (page.m_context != m_context) {
        page.m_context = m_context;
        page.m_framebuffer = 0;
        page.m_smoothed = false;
        if (page.m_pixels.empty() && page.m_reload) {
            Page fresh(page.m_reload());
            if (fresh.m_width == page.m_width && fresh.m_height == page.m_height)
                page.m_pixels = std::move(fresh.m_pixels);
        }
        glGenTextures(1, &page.m_texture);
        glBindTexture(GL_TEXTURE_2D, page.m_texture);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        std::vector<std::uint8_t> empty;
        if (page.m_pixels.empty()) // WebGL clears by itself, others do not
            empty.resize(std::size_t(page.m_width) * std::size_t(page.m_height) * 4);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, page.m_width, page.m_height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
            empty.empty() ? page.m_pixels.data() : empty.data());
    } else {
        glBindTexture(GL_TEXTURE_2D, page.m_texture);
        if (page.m_changedTo > page.m_changedFrom)
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, page.m_changedFrom, page.m_width, page.m_changedTo - page.m_changedFrom, GL_RGBA,
                GL_UNSIGNED_BYTE, page.m_pixels.data() + std::size_t(page.m_changedFrom) * std::size_t(page.m_width) * 4);
    }
    if (page.m_smooth && (!page.m_smoothed || page.m_changedTo > page.m_changedFrom)) {
        glGenerateMipmap(GL_TEXTURE_2D);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        page.m_smoothed = true;
    }
    page.m_changedFrom = page.m_changedTo = 0;
    if (page.m_reload)
        std::vector<std::uint8_t>().swap(page.m_pixels);
    return page.m_texture;
}

unsigned Renderer::framebuffer(const Page& page)
{
    const auto name = texture(page);
    if (!page.m_framebuffer) {
        glGenFramebuffers(1, &page.m_framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, page.m_framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    }
    return page.m_framebuffer;
}

void Renderer::draw(const Node& node, const Matrix& place, Size window, Colour background)
{
    prepare();
    ++m_frame;
    m_lastFrame = {};
    if (m_painters.empty())
        m_painters.emplace_back(new Painter(*this));
    m_depth = 1;
    auto& painter = *m_painters[0];
    painter.start(place);
    painter.node(node);
    m_depth = 0;

    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDisable(GL_SCISSOR_TEST);
    glViewport(0, 0, GLsizei(window.width), GLsizei(window.height));
    glClearColor(float(background >> 16 & 255) / 255, float(background >> 8 & 255) / 255, float(background & 255) / 255, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    submit(painter, window, true);
}

bool Renderer::drawInto(
    Page& target, const Matrix& place, const std::function<void(Painter&)>& paint, Before before, std::uint64_t* drawn)
{
    prepare();
    if (m_painters.size() == m_depth)
        m_painters.emplace_back(new Painter(*this));
    auto& painter = *m_painters[m_depth++];
    painter.start(place);
    paint(painter);
    --m_depth;
    if (drawn) {
        const std::string_view bytes(
            reinterpret_cast<const char*>(painter.m_vertices.data()), painter.m_vertices.size() * sizeof(Painter::Vertex));
        if (const std::uint64_t now = std::hash<std::string_view>()(bytes); std::exchange(*drawn, now) == now)
            return false;
    }

    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer(target));
    glDisable(GL_SCISSOR_TEST);
    glViewport(0, 0, target.width(), target.height());
    if (before == Before::Clear) {
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    submit(painter, {float(target.width()), float(target.height())}, false);
    return true;
}

void Renderer::submit(Painter& painter, Size target, bool upsideDown)
{
    using Vertex = Painter::Vertex;
    if (painter.m_vertices.empty())
        return;
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
    glBufferData(
        GL_ARRAY_BUFFER, GLsizeiptr(painter.m_vertices.size() * sizeof(Vertex)), painter.m_vertices.data(), GL_STREAM_DRAW);
    for (GLuint i = At; i <= Kind; ++i)
        glEnableVertexAttribArray(i);

    for (std::size_t i = 0; i < painter.m_batches.size(); ++i) {
        const auto& batch = painter.m_batches[i];
        const bool last = i + 1 == painter.m_batches.size();
        const int end = last ? int(painter.m_vertices.size()) : painter.m_batches[i + 1].firstVertex;
        std::array<float, 3> numbers{-1, -1, -1};
        for (int unit = 0; unit < batch.pageCount; ++unit) {
            const auto* page = batch.pages[std::size_t(unit)];
            glActiveTexture(GLenum(GL_TEXTURE0 + unit));
            texture(*page);
            if (unit < 3)
                numbers[std::size_t(unit)] = page->m_number;
        }
        glActiveTexture(GL_TEXTURE0);

        const auto& program = m_programs[batch.pageCount > 1];
        glUseProgram(program.name);
        const float x = 2 / target.width, y = 2 / target.height;
        glUniform4f(program.size, x, upsideDown ? -y : y, -1, upsideDown ? 1 : -1);
        glUniform3f(program.pages, numbers[0], numbers[1], numbers[2]);
        if (batch.clip) {
            const int left = int(roundHalfUp(batch.clip->x)), right = int(roundHalfUp(batch.clip->right()));
            const int top = int(roundHalfUp(batch.clip->y)), bottom = int(roundHalfUp(batch.clip->bottom()));
            glEnable(GL_SCISSOR_TEST);
            glScissor(left, upsideDown ? int(target.height) - bottom : top, right - left, bottom - top);
        } else {
            glDisable(GL_SCISSOR_TEST);
        }
        const auto offset = [&](std::size_t field) {
            return reinterpret_cast<const void*>(std::size_t(batch.firstVertex) * sizeof(Vertex) + field);
        };
        glVertexAttribPointer(At, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, x)));
        glVertexAttribPointer(Place, 2, GL_UNSIGNED_SHORT, false, sizeof(Vertex), offset(offsetof(Vertex, u)));
        glVertexAttribPointer(InkColour, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offset(offsetof(Vertex, rgba)));
        glVertexAttribPointer(Kind, 3, GL_UNSIGNED_BYTE, false, sizeof(Vertex), offset(offsetof(Vertex, page)));
        glDrawElements(GL_TRIANGLES, (end - batch.firstVertex) / 4 * 6, GL_UNSIGNED_SHORT, nullptr);
        ++m_lastFrame.drawCalls;
    }
    m_lastFrame.quads += int(painter.m_vertices.size() / 4);
    glDisable(GL_SCISSOR_TEST);
}
