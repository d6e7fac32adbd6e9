#include "platform/headless/headless.h"
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <zlib.h>

// The writer's own way took half the time of tests that save many pictures.
static unsigned char* deflated(unsigned char* data, int size, int* deflatedSize, int level)
{
    auto length = compressBound(uLong(size));
    auto* result = static_cast<unsigned char*>(std::malloc(length)); // the writer frees it
    if (result && compress2(result, &length, data, uLong(size), level) != Z_OK) {
        std::free(result);
        return nullptr;
    }
    *deflatedSize = int(length);
    return result;
}
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STBI_WRITE_NO_STDIO
#define STBIW_ZLIB_COMPRESS deflated
#include <stb/stb_image_write.h>

bool Screenshot::save(const std::string& path) const
{
    stbi_write_png_compression_level = 1; // tests write many, and throw them away
    stbi_write_force_png_filter = 1;
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    std::ofstream file(path, std::ios::binary);
    const auto write = [](void* target, void* data, int size) {
        static_cast<std::ofstream*>(target)->write(static_cast<const char*>(data), size);
    };
    return stbi_write_png_to_func(write, &file, width, height, 4, rgba.data(), width * 4) != 0 && file.flush();
}
