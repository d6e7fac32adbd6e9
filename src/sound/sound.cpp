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

constexpr int FramesOfBlock = 1152;
constexpr int DecoderDelay = 529;

struct Silence {
    int before = 0, behind = 0; // frames that the encoder has added
};

// The encoder's note in the first block, which itself decodes to silence.
std::optional<Silence> readNote(std::string_view bytes)
{
    const auto head = bytes.substr(0, 4096);
    const auto tag = std::min(head.find("Info"), head.find("Xing"));
    if (tag == std::string_view::npos || tag + 8 > head.size())
        return std::nullopt;
    const int flags = head[tag + 7];
    const std::size_t encoder = tag + 8 + (flags & 1 ? 4 : 0) + (flags & 2 ? 4 : 0) + (flags & 4 ? 100 : 0) + (flags & 8 ? 4 : 0);
    if (encoder + 24 > head.size())
        return std::nullopt;
    const auto byte = [&](std::size_t at) { return static_cast<int>(static_cast<unsigned char>(head[encoder + at])); };
    return Silence{byte(21) << 4 | byte(22) >> 4, (byte(22) & 15) << 8 | byte(23)};
}

}

std::shared_ptr<const Sound> Sound::fromMp3(Bytes bytes)
{
    drmp3 mp3;
    if (!drmp3_init_memory(&mp3, bytes.data(), bytes.size(), nullptr))
        return nullptr;
    const auto all = static_cast<std::int64_t>(drmp3_get_pcm_frame_count(&mp3));
    const bool fits = mp3.sampleRate == SoundDevice::Rate && all > 0;
    drmp3_uninit(&mp3);
    if (!fits)
        return nullptr;

    auto sound = std::make_shared<Sound>();
    sound->m_frames = all;
    if (const auto silence = readNote(bytes)) {
        sound->m_lead = FramesOfBlock + silence->before + DecoderDelay;
        sound->m_frames = std::max<std::int64_t>(0, all - FramesOfBlock - silence->before - silence->behind);
    }
    sound->m_bytes = std::move(bytes);
    return sound;
}

SoundReader::SoundReader(SoundPtr sound)
    : m_sound(std::move(sound))
    , m_decoder(std::make_unique<Decoder>())
{
    drmp3_init_memory(&m_decoder->mp3, m_sound->m_bytes.data(), m_sound->m_bytes.size(), nullptr);
    m_next = -m_sound->m_lead;
}

SoundReader::~SoundReader()
{
    drmp3_uninit(&m_decoder->mp3);
}

std::int64_t SoundReader::read(std::int64_t frame, std::span<float> samples)
{
    if (frame != m_next) {
        if (!drmp3_seek_to_pcm_frame(&m_decoder->mp3, static_cast<drmp3_uint64>(frame + m_sound->m_lead)))
            return 0;
        m_next = frame;
    }
    const auto wanted = std::min<std::int64_t>(std::ssize(samples) / 2, m_sound->m_frames - frame);
    if (wanted <= 0)
        return 0;
    const auto got = static_cast<std::int64_t>(
        drmp3_read_pcm_frames_f32(&m_decoder->mp3, static_cast<drmp3_uint64>(wanted), samples.data()));
    m_next += got;
    if (m_decoder->mp3.channels == 1)
        for (auto i = got; i-- > 0;)
            samples[2 * i] = samples[2 * i + 1] = samples[i];
    return got;
}
