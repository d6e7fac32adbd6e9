#include "sound/sound_node.h"
#include <algorithm>

void SoundNode::setVolume(double volume)
{
    const bool isNew = volume != m_volume; // 2 always counts as new, though it becomes 1; that only costs an update
    m_volume = std::clamp(volume, 0.0, 1.0);
    if (isNew) {
        dispatch(SOUND_TRANSFORM_CHANGED);
        dispatch(SOUND_VOLUME_CHANGED);
    }
}

void SoundNode::setPan(double pan)
{
    if (pan == m_pan)
        return;
    m_pan = pan;
    dispatch(SOUND_TRANSFORM_CHANGED);
    dispatch(SOUND_PAN_CHANGED);
}

void SoundNode::setMuted(bool muted)
{
    if (muted == m_muted)
        return;
    m_muted = muted;
    dispatch(muted ? SOUND_MUTED : SOUND_UNMUTED);
    dispatch(SOUND_TRANSFORM_CHANGED);
}

bool SoundNode::update(std::int64_t elapsed, const SoundTransform& parent)
{
    m_global = {m_muted ? 0 : m_volume * parent.volume, std::clamp(m_pan + parent.pan, -1.0, 1.0)};
    std::erase_if(m_children, [](const auto& child) { return child.expired(); });
    bool isBusy = false;
    for (std::size_t i = 0; i < m_children.size(); ++i) // an update may add a child
        if (const auto child = m_children[i].lock())
            isBusy = child->update(elapsed, m_global) || isBusy;
    return isBusy;
}
