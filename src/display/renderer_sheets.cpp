#include "display/renderer.h"
#include "display/sheet_context.h"
#include <GLES2/gl2.h>
#include <algorithm>
#include <limits>

// The sheets on the GPU: made, changed and made anew when something is drawn from them.

namespace {
unsigned newTexture(int filter)
{
    unsigned name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    for (const GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, size, filter);
    return name;
}
}

unsigned Renderer::texture(const Sheet& sheet)
{
    upload(sheet, std::numeric_limits<int>::max());
    return sheet.m_texture;
}

bool Renderer::upload(const Sheet& sheet, int bytes)
{
    if (sheet.m_context != m_context)
        make(sheet);
    else
        glBindTexture(GL_TEXTURE_2D, sheet.m_texture);
    const int rows = std::min(std::max(1, bytes / (sheet.m_width * 4)), sheet.m_changedTo - sheet.m_changedFrom);
    if (rows > 0)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, sheet.m_changedFrom, sheet.m_width, rows, GL_RGBA, GL_UNSIGNED_BYTE,
            sheet.m_pixels.data() + std::size_t(sheet.m_changedFrom) * std::size_t(sheet.m_width) * 4);
    sheet.m_changedFrom += rows;
    if (sheet.m_changedFrom < sheet.m_changedTo)
        return false;
    sheet.m_changedFrom = sheet.m_changedTo = 0;
    if (sheet.m_reload)
        std::vector<std::uint8_t>().swap(sheet.m_pixels);
    return true;
}

bool Renderer::needsFrame() const
{
    return m_context->changed || m_renewing;
}

void Renderer::make(const Sheet& sheet)
{
    if (sheet.m_context)
        sheet.m_context->forget(sheet.m_texture, sheet.m_framebuffer);
    if (sheet.m_pixels.empty() && sheet.m_reload) {
        Sheet fresh(sheet.m_reload());
        if (fresh.m_width == sheet.m_width && fresh.m_height == sheet.m_height)
            sheet.m_pixels = std::move(fresh.m_pixels);
    }
    sheet.m_context = m_context;
    sheet.m_framebuffer = 0;
    // The sheet's pixels follow in pieces. If it has none, it is cleared here, which only browsers do by themselves.
    const bool isEmpty = sheet.m_pixels.empty();
    const std::vector<std::uint8_t> nothing(isEmpty ? std::size_t(sheet.m_width) * std::size_t(sheet.m_height) * 4 : 0);
    sheet.m_texture = newTexture(GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, sheet.m_width, sheet.m_height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
        isEmpty ? nothing.data() : nullptr);
    sheet.m_changedFrom = 0;
    sheet.m_changedTo = isEmpty ? 0 : sheet.m_height;
    if (sheet.m_original)
        copy(*sheet.m_original, sheet);
}

// Copies the part into the middle of the sheet's texture, which is bound, and then makes the smaller versions.
void Renderer::copy(const Sheet::Part& part, const Sheet& sheet)
{
    const auto width = int(part.region.width), height = int(part.region.height);
    const auto source = framebuffer(*part.sheet);
    glBindTexture(GL_TEXTURE_2D, sheet.m_texture);
    glBindFramebuffer(GL_FRAMEBUFFER, source);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, Sheet::BORDER, Sheet::BORDER, int(part.region.x), int(part.region.y), width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

void Renderer::copyWindow(const Sheet& sheet)
{
    sheet.m_context = m_context;
    sheet.m_texture = newTexture(GL_NEAREST); // it is shown pixel by pixel
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, 0, 0, sheet.m_width, sheet.m_height, 0);
}

void Renderer::hold(const Sheet& sheet)
{
    const auto isHeld = [&sheet](const auto& held) { return held.get() == &sheet; };
    if (std::none_of(m_shownSheets.begin(), m_shownSheets.end(), isHeld))
        if (auto held = sheet.weak_from_this().lock()) // only the renderer's own sheets have no other owner
            m_shownSheets.push_back(std::move(held));
}

unsigned Renderer::framebuffer(const Sheet& sheet)
{
    const auto name = texture(sheet);
    sheet.change(); // the caller may draw into it
    if (!sheet.m_framebuffer) {
        glGenFramebuffers(1, &sheet.m_framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, sheet.m_framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
        glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    }
    return sheet.m_framebuffer;
}

Bitmap Renderer::read(const Rectangle& part)
{
    Bitmap picture{int(roundHalfUp(part.width)), int(roundHalfUp(part.height)), {}};
    const auto row = std::size_t(picture.width) * 4, size = row * std::size_t(picture.height);
    std::vector<std::uint8_t> fromBottom(size);
    glReadPixels(int(roundHalfUp(part.x)), int(roundHalfUp(part.y)), picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
        fromBottom.data());
    picture.rgba.reserve(size);
    for (std::size_t left = size; left > 0; left -= row)
        picture.rgba.insert(picture.rgba.end(), &fromBottom[left - row], &fromBottom[left - row] + row);
    for (std::size_t alpha = 3; alpha < size; alpha += 4)
        picture.rgba[alpha] = 255; // a window is not transparent
    return picture;
}
