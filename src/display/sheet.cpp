#include "display/sheet.h"
#include "display/sheet_context.h"
#include <algorithm>
#include <array>
#include <cassert>
#include <utility>

namespace {
void multiplyAlpha(const std::uint8_t* from, std::uint8_t* to, std::size_t pixels)
{
    for (const auto* end = from + pixels * 4; from != end; from += 4, to += 4) {
        const unsigned alpha = from[3];
        for (int i = 0; i < 3; ++i)
            to[i] = static_cast<std::uint8_t>((from[i] * alpha * 257 + 32896) >> 16); // divided by 255 and rounded
        to[3] = static_cast<std::uint8_t>(alpha);
    }
}

// How many sheets bear each number.
std::array<int, 256> numbers{};

std::uint8_t takeNumber()
{
    const auto rarest = std::min_element(numbers.begin(), numbers.end());
    ++*rarest;
    return static_cast<std::uint8_t>(rarest - numbers.begin());
}
}

void Bitmap::multiply()
{
    if (!std::exchange(isMultiplied, true))
        multiplyAlpha(rgba.data(), rgba.data(), rgba.size() / 4);
}

Sheet::Sheet(Bitmap pixels, Reload reload)
    : Sheet(pixels.width, pixels.height)
{
    pixels.multiply();
    m_reload = std::move(reload);
    m_pixels = std::move(pixels.rgba);
    m_changedTo = m_height;
    assert(m_pixels.size() == std::size_t(m_width) * std::size_t(m_height) * 4);
}

Sheet::Sheet(int width, int height)
    : m_width(width)
    , m_height(height)
    , m_number(takeNumber())
{
    change();
}

Sheet::~Sheet()
{
    --numbers[m_number];
    if (m_context)
        m_context->forget(m_texture, m_framebuffer);
}

void Sheet::change() const
{
    static std::uint32_t count = 0;
    m_content = ++count << 8 | m_number;
}

void Sheet::write(int x, int y, const Bitmap& part)
{
    assert(!part.isMultiplied);
    assert(x >= 0 && y >= 0 && x + part.width <= m_width && y + part.height <= m_height);
    const auto rowBytes = std::size_t(m_width) * 4;
    m_pixels.resize(rowBytes * std::size_t(m_height));
    for (int row = 0; row < part.height; ++row)
        multiplyAlpha(part.rgba.data() + std::size_t(row) * std::size_t(part.width) * 4,
            m_pixels.data() + std::size_t(y + row) * rowBytes + std::size_t(x) * 4, std::size_t(part.width));
    const bool changed = m_changedTo > m_changedFrom;
    m_changedFrom = changed ? std::min(m_changedFrom, y) : y;
    m_changedTo = changed ? std::max(m_changedTo, y + part.height) : y + part.height;
    change();
    if (m_context)
        m_context->changed = true;
}

TexturePtr makeTexture(Bitmap pixels, float scale, Sheet::Reload reload)
{
    const Rectangle region{0, 0, float(pixels.width), float(pixels.height)};
    return makeTexture(std::make_shared<Sheet>(std::move(pixels), std::move(reload)), region, scale);
}

TexturePtr makeTexture(std::shared_ptr<Sheet> sheet, Rectangle region, float scale)
{
    const Size size{region.width / scale, region.height / scale};
    return std::make_shared<const Texture>(Texture{std::move(sheet), region, scale, {0, 0, size.width, size.height}, size});
}

TexturePtr smoothed(const TexturePtr& texture)
{
    constexpr int Border = Sheet::BORDER;
    // Larger pictures are never shrunk so much that it would show, and their copies would take much memory.
    constexpr float Large = 1000;
    if (texture->region.width > Large || texture->region.height > Large)
        return texture;
    // Smaller versions exist only of sheets whose sides are powers of two.
    const auto side = [](float pixels) {
        int power = 1;
        while (power < int(pixels) + 2 * Border)
            power *= 2;
        return power;
    };
    const auto& region = texture->region;
    auto& copies = texture->sheet->m_copies;
    std::erase_if(copies, [](const auto& copy) { return copy.second.expired(); });
    const auto known = std::find_if(copies.begin(), copies.end(), [&](const auto& copy) { return copy.first == region; });
    auto sheet = known != copies.end() ? known->second.lock() : nullptr;
    if (!sheet) {
        sheet = std::make_shared<Sheet>(side(region.width), side(region.height));
        sheet->m_original = {texture->sheet, region};
        copies.emplace_back(region, sheet);
    }
    auto copy = *texture;
    copy.sheet = std::move(sheet);
    copy.region = {Border, Border, region.width, region.height};
    return std::make_shared<const Texture>(std::move(copy));
}
