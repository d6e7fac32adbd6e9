#include "display/page_context.h"
#include "display/renderer.h"
#include <GLES2/gl2.h>
#include <algorithm>
#include <limits>

// The pages on the GPU: made, changed and made anew when something is drawn from them.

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

unsigned Renderer::texture(const Page& page)
{
    upload(page, std::numeric_limits<int>::max());
    return page.m_texture;
}

bool Renderer::upload(const Page& page, int bytes)
{
    if (page.m_context != m_context)
        make(page);
    else
        glBindTexture(GL_TEXTURE_2D, page.m_texture);
    const int rows = std::min(std::max(1, bytes / (page.m_width * 4)), page.m_changedTo - page.m_changedFrom);
    if (rows > 0)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, page.m_changedFrom, page.m_width, rows, GL_RGBA, GL_UNSIGNED_BYTE,
            page.m_pixels.data() + std::size_t(page.m_changedFrom) * std::size_t(page.m_width) * 4);
    page.m_changedFrom += rows;
    if (page.m_changedFrom < page.m_changedTo)
        return false;
    page.m_changedFrom = page.m_changedTo = 0;
    if (page.m_reload)
        std::vector<std::uint8_t>().swap(page.m_pixels);
    return true;
}

bool Renderer::hasChangedPages() const
{
    return m_context->changed || m_renewing;
}

void Renderer::make(const Page& page)
{
    if (page.m_context)
        page.m_context->forget(page.m_texture, page.m_framebuffer);
    if (page.m_pixels.empty() && page.m_reload) {
        Page fresh(page.m_reload());
        if (fresh.m_width == page.m_width && fresh.m_height == page.m_height)
            page.m_pixels = std::move(fresh.m_pixels);
    }
    page.m_context = m_context;
    page.m_framebuffer = 0;
    // The page's pixels follow in pieces. If it has none, it is cleared here, which only browsers do by themselves.
    const bool isEmpty = page.m_pixels.empty();
    const std::vector<std::uint8_t> nothing(isEmpty ? std::size_t(page.m_width) * std::size_t(page.m_height) * 4 : 0);
    page.m_texture = newTexture(GL_LINEAR);
    glTexImage2D(
        GL_TEXTURE_2D, 0, GL_RGBA, page.m_width, page.m_height, 0, GL_RGBA, GL_UNSIGNED_BYTE, isEmpty ? nothing.data() : nullptr);
    page.m_changedFrom = 0;
    page.m_changedTo = isEmpty ? 0 : page.m_height;
    if (page.m_original)
        copy(*page.m_original, page);
}

// Copies the part into the middle of the page's texture, which is bound, and then makes the smaller versions.
void Renderer::copy(const Page::Part& part, const Page& page)
{
    const auto width = int(part.region.width), height = int(part.region.height);
    const auto source = framebuffer(*part.page);
    glBindTexture(GL_TEXTURE_2D, page.m_texture);
    glBindFramebuffer(GL_FRAMEBUFFER, source);
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, Page::BORDER, Page::BORDER, int(part.region.x), int(part.region.y), width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

void Renderer::copyWindow(const Page& page)
{
    page.m_context = m_context;
    page.m_texture = newTexture(GL_NEAREST); // it is shown pixel by pixel
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, 0, 0, page.m_width, page.m_height, 0);
}

void Renderer::hold(const Page& page)
{
    const auto isHeld = [&page](const auto& held) { return held.get() == &page; };
    if (std::none_of(m_shownPages.begin(), m_shownPages.end(), isHeld))
        if (auto held = page.weak_from_this().lock()) // only the renderer's own pages have no other owner
            m_shownPages.push_back(std::move(held));
}

unsigned Renderer::framebuffer(const Page& page)
{
    const auto name = texture(page);
    page.change(); // the caller may draw into it
    if (!page.m_framebuffer) {
        glGenFramebuffers(1, &page.m_framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, page.m_framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
        glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    }
    return page.m_framebuffer;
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
