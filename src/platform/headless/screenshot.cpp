#include "core/png_writer.h"
#include "platform/headless/headless.h"
#include <filesystem>
#include <fstream>

bool Screenshot::save(const std::string& path) const
{
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    std::ofstream file(path, std::ios::binary);
    return file << encodePng(width, height, rgba) && file.flush();
}
