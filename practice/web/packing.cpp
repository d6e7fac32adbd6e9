#include "practice/web/packing.h"
#include <zlib.h>

namespace practice {
bool canUnpack(const IncomingRequest& request, std::string_view packing)
{
    return request.packings.find(packing) != std::string::npos;
}

std::string gzip(const std::string& bytes)
{
    constexpr int Level = 3; // everybody else waits meanwhile, and level 9 takes three times as long
    constexpr int Window = 15, Memory = 8; // as zlib has them by default
    constexpr int Gzip = 16; // zlib makes a gzip file if this is added to the window
    z_stream stream{};
    deflateInit2(&stream, Level, Z_DEFLATED, Window + Gzip, Memory, Z_DEFAULT_STRATEGY);
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed.size() < bytes.size() * 9 / 10 ? packed : std::string();
}

void usePacked(WebReply& reply, const std::string& gzipped)
{
    if (gzipped.empty())
        return;
    reply.body = gzipped;
    reply.packing = "gzip";
}
}
