#pragma once
#include "platform/files.h"
#include "platform/sound_device.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

// A sound as it is stored, which is compressed. It never changes, and all who play it share it.
class Sound {
public:
    static std::shared_ptr<const Sound> fromMp3(Bytes bytes); // null if the bytes are no MP3

    // Returns the length. A frame is one left and one right sample at the device's rate, whatever rate the file has. The
    // silence that the encoder put before and after the sound does not count.
    std::int64_t frames() const { return m_frames; }
    double milliseconds() const { return static_cast<double>(m_frames) * 1000 / SoundDevice::RATE; }
    std::size_t encodedSize() const { return m_bytes.size(); }

private:
    friend class SoundReader;
    Bytes m_bytes;
    std::int64_t m_rate = 0; // frames a second in the file
    std::int64_t m_lead = 0; // frames in the file before the sound begins
    std::int64_t m_stored = 0; // frames of the sound in the file
    std::int64_t m_frames = 0; // the same length at the device's rate
};
using SoundPtr = std::shared_ptr<const Sound>;

// Decodes a sound piece by piece. Reading on is cheap, but going back means to decode from the start again.
class SoundReader {
public:
    explicit SoundReader(SoundPtr sound);
    ~SoundReader();
    SoundReader(const SoundReader&) = delete;
    SoundReader& operator=(const SoundReader&) = delete;

    // Fills `samples` (left and right in turn) from this frame on. Returns the number of frames, fewer only at the end.
    std::int64_t read(std::int64_t frame, std::span<float> samples);

private:
    struct Decoder;
    std::int64_t decode(std::int64_t frame, std::span<float> samples); // like read(), but in frames of the file
    void bring(std::int64_t from, std::int64_t to);

    SoundPtr m_sound;
    std::unique_ptr<Decoder> m_decoder;
    std::int64_t m_next = 0; // the frame of the file that the decoder gives next
    // For a file whose rate is not the device's: the frames around those that were read last.
    std::vector<float> m_near;
    std::int64_t m_nearFrom = 0;
};
