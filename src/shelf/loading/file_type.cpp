#include "shelf/loading/file_type.h"
#include "core/text.h"
#include "shelf/services/app_file_utils.h"

std::string FileType::getExtension(std::string_view file)
{
    const auto name = AppFileUtils::calculateFileName(file);
    return lowerCase(name.substr(name.rfind('.') + 1)); // npos + 1 is 0
}

std::string_view FileType::getFileType(std::string_view file)
{
    static constexpr std::pair<std::string_view, std::string_view> Types[]{{MOVIE, MOVIE}, {"wav", SOUND}, {"mp3", SOUND},
        {"flv", VIDEO}, {"f4v", VIDEO}, {"mp4", VIDEO}, {"xml", XML}, {"rss", XML}, {"bin", BINARY}, {"jpg", IMAGE},
        {"png", IMAGE}, {"jpeg", IMAGE}};
    const auto extension = getExtension(file);
    for (const auto& [known, type] : Types)
        if (extension == known)
            return type;
    return UNKNOWN;
}
