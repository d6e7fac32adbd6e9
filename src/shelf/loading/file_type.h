#pragma once
#include <string>
#include <string_view>

// What a file is, by its name.
namespace FileType {
inline constexpr std::string_view SOUND = "sound", IMAGE = "image", VIDEO = "video", XML = "xml", BINARY = "binary",
                                  UNKNOWN = "unknown", MOVIE = "vpm"; // see MovieUtil

std::string getExtension(std::string_view file); // "png"; of a name without a dot, the name
std::string_view getFileType(std::string_view file);
}
