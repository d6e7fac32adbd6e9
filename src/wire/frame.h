#pragma once
#include "wire/record.h"
#include <optional>
#include <tuple>

// Client and server send each other these frames. On the wire a frame is the length of the rest, its kind and its members.
struct LoginFrame {
    Record record;
    static constexpr auto members() { return std::tuple{&LoginFrame::record}; } // in the order of the wire
};
struct LoginAnswerFrame {
    bool isSuccess = false;
    std::string userName;
    Record record;
    std::string errorName;
    static constexpr auto members()
    {
        using F = LoginAnswerFrame;
        return std::tuple{&F::isSuccess, &F::userName, &F::record, &F::errorName};
    }
};
// A plugin is a part of the server that takes and sends records.
struct PluginRequestFrame { // to the server
    std::string plugin;
    Record record;
    static constexpr auto members() { return std::tuple{&PluginRequestFrame::plugin, &PluginRequestFrame::record}; }
};
struct PluginMessageFrame { // to the client
    std::string plugin;
    Record record;
    static constexpr auto members() { return std::tuple{&PluginMessageFrame::plugin, &PluginMessageFrame::record}; }
};
struct EmptyFrame {
    static constexpr auto members() { return std::tuple{}; }
};
struct PingFrame : EmptyFrame { };
struct PingAnswerFrame : EmptyFrame { };
struct IdleWarningFrame : EmptyFrame { }; // the server will soon end a link that stays silent
struct GeneralErrorFrame {
    std::string name;
    static constexpr auto members() { return std::tuple{&GeneralErrorFrame::name}; }
};
// A frame's place in this list, from 1, is its kind on the wire.
using Frame = std::variant<LoginFrame, LoginAnswerFrame, PluginRequestFrame, PluginMessageFrame, PingFrame, PingAnswerFrame,
    IdleWarningFrame, GeneralErrorFrame>;

inline constexpr std::string_view CASINO_PLUGIN = "CasinoEnginePlugin"; // the part of the server that takes all messages

std::string encodeFrame(const Frame& frame);

// Puts frames together from pieces of any size.
class FrameReader {
public:
    explicit FrameReader(std::size_t longest = 1 << 20) // a longer frame breaks the stream
        : m_longest(longest)
    {
    }
    void add(std::string_view bytes) { m_bytes.erase(0, m_start).append(bytes), m_start = 0; }
    // Call this until it returns none: then more bytes are needed, or the stream is broken for good and error() says why.
    std::optional<Frame> next();
    std::string_view error() const { return m_error; }

private:
    std::size_t m_longest;
    std::string m_bytes;
    std::size_t m_start = 0; // where the next frame starts
    std::string_view m_error;
};
