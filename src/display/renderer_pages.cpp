#include "display/page_context.h"
#include "display/renderer.h"
#include <GLES2/gl2.h>
#include <utility>

// The pages on the GPU: made, changed and made anew when something is drawn from them.

namespace {
unsigned makeStorage(int width, int height, const std::uint8_t* pixels)
{
    unsigned name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    std::vector<std::uint8_t> empty; // browsers clear by themselves, others do not
    if (!pixels)
        empty.resize(std::size_t(width) * std::size_t(height) * 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels ? pixels : empty.data());
    return name;
}

int powerOfTwo(int atLeast)
{
    int power = 1;
    while (power < atLeast)
        power *= 2;
    return power;
}
}

unsigned Renderer::texture(const Page& page)
{
    const bool written = page.m_changedTo > page.m_changedFrom;
    if (page.m_context != m_context) {
        make(page);
    } else {
        glBindTexture(GL_TEXTURE_2D, page.m_texture);
        if (written)
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, page.m_changedFrom, page.m_width, page.m_changedTo - page.m_changedFrom, GL_RGBA,
                GL_UNSIGNED_BYTE, page.m_pixels.data() + std::size_t(page.m_changedFrom) * std::size_t(page.m_width) * 4);
    }
    if (page.m_smooth && (!page.m_smoothed || written))
        smooth(page);
    page.m_changedFrom = page.m_changedTo = 0;
    if (page.m_reload)
        std::vector<std::uint8_t>().swap(page.m_pixels);
    return page.m_texture;
}

bool Renderer::hasChangedPages() const
{
    return m_context->changed;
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
    page.m_smoothed = false;
    page.m_storedWidth = page.m_width;
    page.m_storedHeight = page.m_height;
    page.m_texture = makeStorage(page.m_width, page.m_height, page.m_pixels.empty() ? nullptr : page.m_pixels.data());
}

// Smaller versions exist only of textures whose sides are powers of two: the page moves to one.
void Renderer::smooth(const Page& page)
{
    const int width = powerOfTwo(page.m_width), height = powerOfTwo(page.m_height);
    if (width != page.m_storedWidth || height != page.m_storedHeight) {
        const auto old = page.m_texture;
        unsigned reader = 0;
        glGenFramebuffers(1, &reader);
        glBindFramebuffer(GL_FRAMEBUFFER, reader);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, old, 0);
        page.m_texture = makeStorage(width, height, nullptr);
        glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, page.m_width, page.m_height);
        glBindFramebuffer(GL_FRAMEBUFFER, m_target);
        glDeleteFramebuffers(1, &reader);
        m_context->forget(old, std::exchange(page.m_framebuffer, 0));
        page.m_storedWidth = width;
        page.m_storedHeight = height;
    }
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    page.m_smoothed = true;
}

unsigned Renderer::framebuffer(const Page& page)
{
    const auto name = texture(page);
    if (!page.m_framebuffer) {
        glGenFramebuffers(1, &page.m_framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, page.m_framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
        glBindFramebuffer(GL_FRAMEBUFFER, m_target);
    }
    return page.m_framebuffer;
}
