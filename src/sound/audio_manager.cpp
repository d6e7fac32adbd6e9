#include "sound/audio_manager.h"
#include "core/log.h"

namespace {
const Logger logger{"AudioManager"};
}

std::shared_ptr<SoundController> AudioManager::play(std::string_view name, int repeats)
{
    logger.info("Play sound '{sound}', loops: {loops}", {{"sound", name}, {"loops", repeats}});
    const auto found = m_sounds.find(name);
    if (found == m_sounds.end()) {
        logger.error("Cannot play sound '{sound}', it is not loaded.", {{"sound", name}});
        return nullptr;
    }
    const auto& sound = found->second;
    if (!sound)
        return nullptr;
    if (!m_system.isRunning() && repeats != SoundStream::ENDLESS)
        return sound; // an effect would come too late; only music begins when the pause ends
    if (sound->isPlaying()) {
        logger.info("Sound was already playing, stopping old play before starting new one.");
        sound->stop();
    }
    if (repeats == SoundStream::ENDLESS)
        sound->playLoop();
    else
        sound->play(0, repeats);
    return sound;
}

void AudioManager::announce(const std::string& name)
{
    m_sounds.try_emplace(name);
}

void AudioManager::addSound(const std::string& name, SoundPtr sound, std::string_view group)
{
    logger.debug("Add sound '{name}' to group '{group}'", {{"name", name}, {"group", group}});
    if (auto& known = m_sounds[name])
        known->setSound(std::move(sound));
    else
        known = m_system.createSound(std::move(sound), group);
}

void AudioManager::setVolume(std::string_view group, int percent)
{
    logger.debug("Set volume for group '{group}' to {percent}%", {{"group", group}, {"percent", percent}});
    m_system.group(group).setVolume(percent / 100.0);
}
