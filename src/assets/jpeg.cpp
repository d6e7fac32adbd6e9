#include "assets/jpeg.h"
#include <turbojpeg.h>

namespace {
// Such pictures hold how much of each ink is left out.
void mixInks(std::vector<std::uint8_t>& pixels)
{
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        for (std::size_t ink = 0; ink < 3; ++ink)
            pixels[i + ink] = static_cast<std::uint8_t>(pixels[i + ink] * pixels[i + 3] / 255);
        pixels[i + 3] = 255;
    }
}
}

std::optional<Bitmap> decodeJpeg(std::string_view bytes, int largestSide)
{
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colours = 0;
    // Its result does not count, since it also refuses samplings that can be decoded. Without a header, the sides stay zero.
    tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &colours);
    if (width < 1 || height < 1 || width > largestSide || height > largestSide)
        return std::nullopt;
    Bitmap bitmap{width, height, std::vector<std::uint8_t>(std::size_t(width) * std::size_t(height) * 4)};
    const bool hasInks = colours == TJCS_CMYK || colours == TJCS_YCCK;
    const int failed = tjDecompress2(reader.get(), data, bytes.size(), bitmap.rgba.data(), width, 0, height,
        hasInks ? TJPF_CMYK : TJPF_RGBA, TJFLAG_LIMITSCANS); // without the limit, a file of some megabytes could take minutes
    // A warning does not matter: many programs write files with a flaw that browsers pass over, too. But a file whose end is
    // missing shall be loaded again.
    if (failed && (tjGetErrorCode(reader.get()) == TJERR_FATAL || bytes.find("\xFF\xD9") == bytes.npos))
        return std::nullopt;
    if (hasInks)
        mixInks(bitmap.rgba);
    return bitmap;
}
