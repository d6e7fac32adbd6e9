#include "wire/frame.h"
#include "wire/binary.h"

namespace {
constexpr std::size_t LENGTH_SIZE = 4; // the bytes in front of each frame that hold its length

// Reads a frame of the type that has this index in `Frame`.
template <std::size_t Candidate = 0> std::optional<Frame> read(std::size_t index, BinaryReader& reader)
{
    if constexpr (Candidate < std::variant_size_v<Frame>) {
        if (index != Candidate)
            return read<Candidate + 1>(index, reader);
        std::variant_alternative_t<Candidate, Frame> frame;
        const auto take = [&reader]<class Member>(Member& member) { member = reader.value<Member>(); };
        std::apply([&](auto... member) { (take(frame.*member), ...); }, frame.members());
        return frame;
    }
    return std::nullopt;
}
}

std::string encodeFrame(const Frame& frame)
{
    std::string bytes(LENGTH_SIZE, '\0');
    BinaryWriter writer(bytes);
    writer.number(static_cast<Byte>(frame.index() + 1));
    std::visit(
        [&writer](const auto& held) { std::apply([&](auto... member) { (writer.value(held.*member), ...); }, held.members()); },
        frame);
    std::string length;
    BinaryWriter(length).count(bytes.size() - LENGTH_SIZE);
    return bytes.replace(0, LENGTH_SIZE, length);
}

std::optional<Frame> FrameReader::next()
{
    const auto waiting = std::string_view(m_bytes).substr(m_start);
    if (!m_error.empty() || waiting.size() < LENGTH_SIZE)
        return std::nullopt;
    const auto length = BinaryReader(waiting.substr(0, LENGTH_SIZE)).value<std::uint32_t>();
    if (length == 0 || length > m_longest) {
        m_error = "a frame of impossible length";
        return std::nullopt;
    }
    if (waiting.size() - LENGTH_SIZE < length)
        return std::nullopt;

    BinaryReader body(waiting.substr(LENGTH_SIZE, length));
    const auto kind = static_cast<std::size_t>(body.value<Byte>());
    auto frame = read(kind - 1, body);
    m_start += LENGTH_SIZE + length;
    if (frame && body.isComplete())
        return frame;
    m_error = frame ? body.error() : "a frame of unknown kind";
    return std::nullopt;
}
