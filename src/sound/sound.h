#pragma once
#include "platform/files.h"
#include "platform/sound_device.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

// A sound as it is stored: compressed. Shared by all who play it; it never changes.
class Sound {
public:
    static std::shared_ptr<const Sound> fromMp3(Bytes bytes); // none: the bytes are no MP3

    // A frame is one left and one right sample at the device's rate, whatever the file's own is. Neither the silence that the
    // encoder put before the sound nor the one behind it counts.
    std::int64_t frames() const { return m_frames; }
    double milliseconds() const { return static_cast<double>(m_frames) * 1000 / SoundDevice::Rate; }
    std::size_t encodedSize() const { return m_bytes.size(); }

private:
    friend class SoundReader;
    Bytes m_bytes;
    std::int64_t m_rate = 0; // frames a second in the file
    std::int64_t m_lead = 0; // frames in the file before the sound begins
    std::int64_t m_stored = 0; // frames of the sound in the file
    std::int64_t m_frames = 0;
};
using SoundPtr = std::shared_ptr<const Sound>;

// Decodes a sound piece by piece. Going on from the last piece is cheap, going back starts over.
class SoundReader {
public:
    explicit SoundReader(SoundPtr sound);
    ~SoundReader();
    SoundReader(const SoundReader&) = delete;
    SoundReader& operator=(const SoundReader&) = delete;

    const Sound& sound() const { return *m_sound; }
    // Fills `samples` (left and right in turn) from this frame on. Returns the number of frames, fewer only at the end.
    std::int64_t read(std::int64_t frame, std::span<float> samples);

private:
    struct Decoder;
    std::int64_t decode(std::int64_t frame, std::span<float> samples); // the same in frames of the file
    void bring(std::int64_t from, std::int64_t to);

    SoundPtr m_sound;
    std::unique_ptr<Decoder> m_decoder;
    std::int64_t m_next = 0; // the frame of the file that the decoder gives next
    // For a file of another rate: the frames around those that were read last.
    std::vector<float> m_near;
    std::int64_t m_nearFrom = 0;
};
