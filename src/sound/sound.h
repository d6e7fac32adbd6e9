#pragma once
#include "platform/files.h"
#include "platform/sound_device.h"
#include <cstdint>
#include <memory>
#include <span>

// A sound as it is stored: compressed. Shared by all who play it; it never changes.
class Sound {
public:
    // None: the bytes are no MP3 of 44,100 frames a second.
    static std::shared_ptr<const Sound> fromMp3(Bytes bytes);

    // A frame is one left and one right sample. Neither the silence that the encoder put before the sound nor the one
    // behind it counts.
    std::int64_t frames() const { return m_frames; }
    double milliseconds() const { return static_cast<double>(m_frames) * 1000 / SoundDevice::Rate; }
    std::size_t encodedSize() const { return m_bytes.size(); }

private:
    friend class SoundReader;
    Bytes m_bytes;
    std::int64_t m_lead = 0; // decoded frames before the sound begins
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
    SoundPtr m_sound;
    std::unique_ptr<Decoder> m_decoder;
    std::int64_t m_next = 0; // the frame that the decoder gives next
};
