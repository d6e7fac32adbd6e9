#include "shelf/loading/file_type.h"
#include "shelf/loading/movie_util.h"
#include "shelf/loading/text_files.h"
#include "shelf/slow_http.h"
#include <pugixml.hpp>
#include <zlib.h>

TEST_CASE_FIXTURE(Loading, "shelf: a text file is answered once, with its contents or the reason why not")
{
    ConfigUtil config(http);
    XmlUtil xml(http);
    const auto note = [this](const auto& result) { heard.push_back(result ? "good" : result.error()); };
    const struct {
        const char* kind;
        int status;
        const char *body, *answer;
    } cases[]{
        {"ini", 200, "[global]\na=1", "good"},
        {"ini", 200, "[other]", "The first section of the INI file should always be [GLOBAL]."},
        {"ini", 404, "[global]", "HTTP 404"},
        {"properties", 200, "a=1", "good"},
        {"properties", 0, "", "no answer"},
        {"xml", 200, "<a/>", "good"},
        {"xml", 500, "<a/>", "HTTP 500"},
        {"xml", 200, "<a>", "Start-end tags mismatch"},
    };
    for (const auto& [kind, status, body, answer] : cases) {
        heard.clear();
        if (kind == std::string_view("ini"))
            config.loadIni("x", lifetime, note, "");
        else if (kind == std::string_view("xml"))
            xml.loadXml("x", lifetime, note, "");
        else
            config.loadProperties("x", lifetime, note, "");
        http.answer("x?v=", status, body);
        CHECK(heard == std::vector<std::string>{answer});
    }
}

TEST_CASE_FIXTURE(Loading, "shelf: text files ask for a version by chance, unless they name one")
{
    ConfigUtil config(http);
    for (const auto* path : {"x", "x", "x?v=1"})
        config.loadProperties(path, lifetime, [](const auto&) {});
    CHECK(http.requests[0].url.starts_with("x?v="));
    CHECK(http.requests[0].url != http.requests[1].url);
    CHECK(http.requests[2].url == "x?v=1");
}

TEST_CASE("shelf: kinds of files by their names")
{
    const std::pair<const char*, std::string_view> cases[]{{"a/b.x/C.PNG?v=1.xml", "image"}, {"song.mp3", "sound"},
        {"film.mp4", "video"}, {"news.rss", "xml"}, {"xml", "xml"}, {"a.bin", "binary"}, {"a.vpm", FileType::MOVIE},
        {"a.", "unknown"}};
    for (const auto& [file, type] : cases)
        CHECK(FileType::getFileType(file) == type);
}

namespace {
const std::string FRAME("\x08\x00\x00\x18\x01\x00", 6); // edges of one bit, 24 pictures a second, 1 picture

std::string tag(unsigned type, const std::string& body, bool isLong = false)
{
    const auto length = static_cast<unsigned>(body.size()), word = type << 6 | (isLong ? 63 : length);
    std::string result{static_cast<char>(word), static_cast<char>(word >> 8)};
    for (int i = 0; isLong && i < 4; ++i)
        result += static_cast<char>(length >> (8 * i));
    return result + body;
}
std::string attributes(char flags, char reserved = 0)
{
    return tag(69, {flags, 0, 0, reserved});
}
std::string packed(const std::string& body)
{
    std::string result(compressBound(body.size()), '\0');
    uLongf size = result.size();
    compress(reinterpret_cast<Bytef*>(result.data()), &size, reinterpret_cast<const Bytef*>(body.data()), body.size());
    return result.substr(0, size);
}
}

TEST_CASE("shelf: what a movie says of itself")
{
    const std::string head("\x01\xFF\xFF\xFF\x7F", 5); // it claims to be two gigabytes long
    const auto good
        = FRAME + attributes(0x10) + tag(9, "123") + tag(12, std::string(100, 'x'), true) + tag(77, "<a b='1'/>", true);
    for (const auto& file : {"VPM" + head + good, "VPZ" + head + packed(good)}) {
        const auto xml = MovieUtil::parseMetaData(file);
        REQUIRE(xml);
        CHECK((*xml)->child("a").attribute("b").as_int() == 1);
        for (std::size_t size = 0; size < file.size(); ++size)
            CHECK(!MovieUtil::parseMetaData(file.substr(0, size)));
    }
    for (const auto& bad : {FRAME + tag(9, "") + tag(77, "<a/>"), FRAME + attributes(0) + tag(77, "<a/>"),
             FRAME + attributes(0x10, 1) + tag(77, "<a/>"), FRAME + attributes(0x10) + tag(9, "1"),
             FRAME + attributes(0x10) + tag(77, "no XML"), std::string(20, '\0')})
        CHECK(!MovieUtil::parseMetaData("VPM" + head + bad));
}
