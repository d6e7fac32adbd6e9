#pragma once
#include "wire/record.h"
#include <optional>

// What the two ends of the link say to each other. On the wire: length of the rest, kind, body.
struct LoginFrame {
    Record record;
};
struct LoginAnswerFrame {
    bool isSuccess = false;
    std::string userName;
    Record record;
    std::string errorName;
};
struct PluginRequestFrame { // to the server
    std::string plugin;
    Record record;
};
struct PluginMessageFrame { // to the client
    std::string plugin;
    Record record;
};
struct PingFrame { };
struct PingAnswerFrame { };
struct IdleWarningFrame { };
struct GeneralErrorFrame {
    std::string name;
};
// In the order of their kinds on the wire, from 1.
using Frame = std::variant<LoginFrame, LoginAnswerFrame, PluginRequestFrame, PluginMessageFrame, PingFrame, PingAnswerFrame,
    IdleWarningFrame, GeneralErrorFrame>;

inline constexpr std::string_view CasinoPlugin = "CasinoEnginePlugin"; // the only plugin there is

std::string encodeFrame(const Frame& frame);

// Puts frames together from pieces of any size.
class FrameReader {
public:
    static constexpr std::size_t MaxLength = 1 << 20;

    void add(std::string_view bytes) { m_bytes.erase(0, m_start).append(bytes), m_start = 0; }
    // To be called until it gives none: then more bytes are needed, or the stream is broken for good and `error` says why.
    std::optional<Frame> next();
    std::string_view error() const { return m_error; }

private:
    std::string m_bytes;
    std::size_t m_start = 0; // of the next frame
    std::string_view m_error;
};
