#include "display/filter_sheets.h"
#include "display/program.h"
#include "display/renderer.h"
#include <GLES2/gl2.h>
#include <array>
#include <cmath>

namespace {
const char* const CORNERS = R"(
attribute vec2 at;
varying highp vec2 place;
void main() {
    place = at;
    gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
})";

const char* const BLUR = R"(
precision mediump float;
uniform sampler2D sheet;
uniform highp vec2 next;
uniform float curve[10];
varying highp vec2 place;
void main() {
    float sum = texture2D(sheet, place).a * curve[0];
    for (int i = 1; i < 10; ++i)
        sum += (texture2D(sheet, place + float(i) * next).a + texture2D(sheet, place - float(i) * next).a) * curve[i];
    gl_FragColor = vec4(min(sum, 1.0));
})";

const char* const RECOLOUR = R"(
precision mediump float;
uniform sampler2D sheet;
uniform vec2 change;
varying highp vec2 place;
void main() {
    vec4 texel = texture2D(sheet, place);
    float grey = dot(texel.rgb, vec3(0.299, 0.587, 0.114)); // as bright as the eye sees red, green and blue
    vec3 colour = mix(vec3(grey), texel.rgb, 1.0 + change.y) + change.x * texel.a;
    gl_FragColor = vec4(clamp(colour, 0.0, texel.a), texel.a);
})";
}

unsigned FilterSheets::use(unsigned& program, const char* shader)
{
    if (!program)
        program = makeProgram(CORNERS, shader, {"at"});
    glUseProgram(program);
    return program;
}

// Draws the whole of one sheet into a part of another.
void FilterSheets::pass(const Sheet& from, const Sheet& to, const Rectangle& region)
{
    const auto target = m_renderer.framebuffer(to);
    glActiveTexture(GL_TEXTURE0);
    m_renderer.texture(from);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(GLint(region.x), GLint(region.y), GLsizei(region.width), GLsizei(region.height));
    glDisable(GL_BLEND);
    glDisable(GL_SCISSOR_TEST);
    if (!m_corners) {
        constexpr std::array<float, 8> CornersOfSheet{0, 0, 1, 0, 0, 1, 1, 1};
        glGenBuffers(1, &m_corners);
        glBindBuffer(GL_ARRAY_BUFFER, m_corners);
        glBufferData(GL_ARRAY_BUFFER, sizeof CornersOfSheet, CornersOfSheet.data(), GL_STATIC_DRAW);
    }
    glBindBuffer(GL_ARRAY_BUFFER, m_corners);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, 0, nullptr);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

// The sheets are cleared only here, since the quads of a round use them until its end.
void FilterSheets::startRound()
{
    if (!m_sheets.hasTooMany())
        return;
    m_sheets.clear();
    m_kept.emplace();
}

void FilterSheets::place(const Sheet& picture, Picture& result)
{
    if (!result.kept.expired() && result.region.width == float(picture.width())
        && result.region.height == float(picture.height()))
        return;
    if (m_sheets.hasTooMany())
        m_renderer.startAnew(); // the next frame begins with empty sheets; until then there is still room
    const auto place = m_sheets.take(picture.width(), picture.height());
    result = {place.sheet, {float(place.x), float(place.y), float(picture.width()), float(picture.height())}, m_kept->watch()};
}

void FilterSheets::blur(const Sheet& shape, float sigma, float strength, Picture& result)
{
    std::array<float, REACH + 1> curve{};
    float sum = 0;
    for (int i = 0; i <= REACH; ++i) {
        curve[std::size_t(i)] = std::exp(-float(i * i) / (2 * sigma * sigma));
        sum += curve[std::size_t(i)] * (i ? 2.f : 1.f); // all but the middle stand on both sides
    }
    const auto program = use(m_blurring, BLUR);
    const auto set = [&](float x, float y, float share) {
        auto values = curve;
        for (float& value : values)
            value *= share / sum;
        glUniform2f(glGetUniformLocation(program, "next"), x, y);
        glUniform1fv(glGetUniformLocation(program, "curve"), REACH + 1, values.data());
    };
    const Sheet across(shape.width(), shape.height()); // blurred to the left and right, but not yet up and down
    set(1 / float(shape.width()), 0, 1);
    pass(shape, across, {0, 0, float(shape.width()), float(shape.height())});
    place(shape, result);
    set(0, 1 / float(shape.height()), strength);
    pass(across, *result.sheet, result.region);
}

void FilterSheets::recolour(const Sheet& picture, float brightness, float saturation, Picture& result)
{
    const auto program = use(m_recolouring, RECOLOUR);
    glUniform2f(glGetUniformLocation(program, "change"), brightness, saturation);
    place(picture, result);
    pass(picture, *result.sheet, result.region);
}
