#include "sound/sound.h"
#include <algorithm>
#include <cstring>
#include <string_view>
#define DR_MP3_IMPLEMENTATION
#define DR_MP3_NO_STDIO
#include <dr_mp3.h>

struct SoundReader::Decoder {
    drmp3 mp3;
};

namespace {

constexpr int DECODER_DELAY = 529; // frames of silence with which every MP3 decoder begins

struct Silence {
    int before = 0, behind = 0; // frames that the encoder has added
};

// Reads the encoder's note. The first block holds nothing else, and decodes to silence.
std::optional<Silence> readNote(std::string_view bytes)
{
    const auto head = bytes.substr(0, 4096);
    const auto tag = std::min(head.find("Info"), head.find("Xing"));
    if (tag == std::string_view::npos || tag + 8 > head.size())
        return std::nullopt;
    // Between the flags and the encoder's part stand only those fields that the flags name: two lengths, a table, the quality.
    const int flags = head[tag + 7]; // the last of the four bytes behind the tag's name
    const std::size_t encoder = tag + 8 + (flags & 1 ? 4 : 0) + (flags & 2 ? 4 : 0) + (flags & 4 ? 100 : 0) + (flags & 8 ? 4 : 0);
    if (encoder + 24 > head.size())
        return std::nullopt;
    const auto byte = [&](std::size_t at) { return static_cast<int>(static_cast<unsigned char>(head[encoder + at])); };
    // Bytes 21 to 23 hold two numbers of 12 bits each.
    return Silence{byte(21) << 4 | byte(22) >> 4, (byte(22) & 15) << 8 | byte(23)};
}

// Returns a point on the smooth curve (Catmull-Rom) through four neighbours; `part` is its place between the middle ones.
float between(float before, float left, float right, float behind, float part)
{
    const float rise = right - left, leaves = (right - before) / 2, arrives = (behind - left) / 2; // slopes
    return left + part * (leaves + part * (3 * rise - 2 * leaves - arrives + part * (leaves + arrives - 2 * rise)));
}

}

std::shared_ptr<const Sound> Sound::fromMp3(Bytes bytes)
{
    drmp3 mp3;
    if (!drmp3_init_memory(&mp3, bytes.data(), bytes.size(), nullptr))
        return nullptr;
    const auto all = static_cast<std::int64_t>(drmp3_get_pcm_frame_count(&mp3));
    const std::int64_t rate = mp3.sampleRate;
    drmp3_uninit(&mp3);
    if (all <= 0 || rate <= 0)
        return nullptr;

    auto sound = std::make_shared<Sound>();
    sound->m_rate = rate;
    sound->m_stored = all;
    if (const auto silence = readNote(bytes)) {
        const int block = rate < 32000 ? 576 : 1152; // frames in a block of an MP3
        // The delay moves the sound on into the silence behind it, so the sound gets no shorter.
        sound->m_lead = block + silence->before + DECODER_DELAY;
        sound->m_stored = std::max<std::int64_t>(0, all - block - silence->before - silence->behind);
    }
    sound->m_frames = sound->m_stored * SoundDevice::RATE / rate;
    sound->m_bytes = std::move(bytes);
    return sound;
}

SoundReader::SoundReader(SoundPtr sound)
    : m_sound(std::move(sound))
    , m_decoder(std::make_unique<Decoder>())
{
    drmp3_init_memory(&m_decoder->mp3, m_sound->m_bytes.data(), m_sound->m_bytes.size(), nullptr);
    m_next = -m_sound->m_lead; // the decoder begins with the frames before the sound
}

SoundReader::~SoundReader()
{
    drmp3_uninit(&m_decoder->mp3);
}

std::int64_t SoundReader::read(std::int64_t frame, std::span<float> samples)
{
    const auto rate = m_sound->m_rate;
    if (rate == SoundDevice::RATE)
        return decode(frame, samples);
    const auto wanted = std::min<std::int64_t>(std::ssize(samples) / 2, m_sound->m_frames - frame);
    if (wanted <= 0)
        return 0;
    const auto placeOf = [rate](std::int64_t heard) { return heard * rate / SoundDevice::RATE; };
    // A curve needs one frame before its place and two behind.
    bring(std::max<std::int64_t>(placeOf(frame) - 1, 0), placeOf(frame + wanted - 1) + 3);
    for (std::int64_t i = 0; i < wanted; ++i) {
        const auto heard = frame + i, place = placeOf(heard) - m_nearFrom;
        const auto part = static_cast<float>(heard * rate % SoundDevice::RATE) / SoundDevice::RATE;
        for (const std::int64_t channel : {0, 1}) {
            // The first frame also stands for the one before it.
            const auto near
                = [&](std::int64_t step) { return m_near[std::size_t(2 * std::max<std::int64_t>(place + step, 0) + channel)]; };
            samples[std::size_t(2 * i + channel)] = between(near(-1), near(0), near(1), near(2), part);
        }
    }
    return wanted;
}

// Puts the frames of the file up to `to`, which is not among them, into m_near, with silence after the file's end. Frames that
// are still there from the last piece are not decoded again, since the decoder would have to start over.
void SoundReader::bring(std::int64_t from, std::int64_t to)
{
    const auto known = std::ssize(m_near) / 2;
    if (from < m_nearFrom || from > m_nearFrom + known)
        m_near.clear();
    else
        m_near.erase(m_near.begin(), m_near.begin() + 2 * (from - m_nearFrom));
    m_nearFrom = from;
    const auto kept = m_near.size();
    m_near.resize(std::max(kept, std::size_t(2 * (to - from)))); // the last piece may have been longer than this one
    decode(from + std::int64_t(kept / 2), std::span(m_near).subspan(kept));
}

std::int64_t SoundReader::decode(std::int64_t frame, std::span<float> samples)
{
    if (frame != m_next) {
        if (!drmp3_seek_to_pcm_frame(&m_decoder->mp3, static_cast<drmp3_uint64>(frame + m_sound->m_lead)))
            return 0;
        m_next = frame;
    }
    const auto wanted = std::min<std::int64_t>(std::ssize(samples) / 2, m_sound->m_stored - frame);
    if (wanted <= 0)
        return 0;
    const auto got = static_cast<std::int64_t>(
        drmp3_read_pcm_frames_f32(&m_decoder->mp3, static_cast<drmp3_uint64>(wanted), samples.data()));
    m_next += got;
    // Left and right get the same. This begins at the end, so that it overwrites no sample that is still needed.
    if (m_decoder->mp3.channels == 1)
        for (auto i = got; i-- > 0;)
            samples[2 * i] = samples[2 * i + 1] = samples[i];
    return got;
}
